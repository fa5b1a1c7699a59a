import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { type Channel, codePicture, wayToFollow } from '../following';
import { FollowPage } from './FollowPage';

/** Page about an account of the game, which players follow by scanning its code. */
export abstract class AccountPage extends FollowPage {
  protected abstract override readonly channel: Channel.Public | Channel.Video;
  private readonly way = this.parts({ lb_qrCodeDesc: Label, img_qrCode: GameSprite });

  override init(): void {
    super.init();
    const code = codePicture(this.channel);
    if (code) this.way.img_qrCode.source = code;
    const words = wayToFollow(this.channel);
    if (words) this.way.lb_qrCodeDesc.string = words;
  }
}
