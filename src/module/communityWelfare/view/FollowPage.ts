import { escapeRichText } from '#engine/text/escapeRichText';
import { Label } from '#engine/text/Label';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { showClubButton } from '../club';
import { benefitsOf, type Channel, giftsFor, titleFor, titlePicture } from '../following';

const TICK = '<img src="kit/tick" imageAlign=center width=26 height=26 /> ';

/** Base of the pages about following the game, with the advantages and the rewards. */
export abstract class FollowPage extends BaseView {
  protected abstract readonly channel: Channel;
  private readonly about = this.parts({
    list_rewards: ListView,
    img_title: GameSprite,
    lb_title: Label,
    lb_desc: GameRichText,
  });

  override init(): void {
    const { about, channel } = this;
    const picture = titlePicture(channel);
    if (picture) about.img_title.source = picture;
    about.lb_title.string = titleFor(channel);
    about.lb_desc.string = benefitsOf(channel)
      .map((line) => TICK + escapeRichText(line))
      .join('\n');
  }

  override updateView(): void {
    this.about.list_rewards.setData(giftsFor(this.channel));
    this.updateBtn();
  }

  /** Shows or hides the host's button into the club. By default a page hides it. */
  updateBtn(): void {
    showClubButton(false);
  }
}
