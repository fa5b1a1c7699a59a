import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { writeWithin } from '#module/friend/items/writeWithin';
import type { BroadcastRecord_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { FriendPetModule } from '../FriendPetModule';
import { FriendPetUtil } from '../FriendPetUtil';
import { friendPetRequests } from '../friendPetRequests';
import { identityTag } from '../identityTag';
import { namesIn, sentenceOf } from './FriendPetRecordPanelItem';

export interface NewsRow {
  /** Id of the news, by which the row keeps its cell. */
  readonly alterOptiId: number;
  readonly info: BroadcastRecord_FriendPet_S2C;
}

const [NAME_COLOR, TEXT_COLOR] = ['358b76', '604c3f'];
/** Width of the name beside its tag. */
const NAME_WIDTH = 240;

/** Row with news of friend pets. Each player can like it once. */
export class FriendPetBroadcastRecordPanelItem extends BaseItemRender<NewsRow> {
  private readonly ui = this.parts({
    playerHead: PlayerHeadDataComponent,
    identityImg: GameSprite,
    itemName: Label,
    recordTxt: GameRichText,
    timeTxt: Label,
    commendBtn: GameButton,
    commendTImes: Label,
    commendTxt: Label,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.commendBtn, this.onLike);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { id, baseInfo, identity, record, dt, likedCount } = this.data.info;
    const isLiked = FriendPetModule.Ins.isBroadcastLiked(id);
    ui.playerHead.data = { baseInfo };
    ui.identityImg.source = identityTag(identity);
    writeWithin(ui.itemName, shownName(baseInfo?.name), NAME_WIDTH);
    ui.recordTxt.string = record
      ? FriendPetUtil.decorateTips(sentenceOf(record), namesIn(record), {
          name: NAME_COLOR,
          text: TEXT_COLOR,
        })
      : '';
    ui.timeTxt.string = TimerManager.getTimeLeftDescBySecond(
      // Shorter times would be shown as "online".
      Math.max(2, TimerManager.getServerTime() - dt),
    );
    ui.commendTImes.string = String(likedCount);
    ui.commendTxt.string = i18n(isLiked ? '已赞' : '点赞');
    ui.commendBtn.isGrey = isLiked;
  }

  private onLike(): void {
    const { id } = this.data.info;
    if (!FriendPetModule.Ins.isBroadcastLiked(id)) friendPetRequests.like(id);
  }
}
