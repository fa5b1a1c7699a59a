import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { awayFor } from '#module/player/awayFor';
import { isMe } from '#module/player/isMe';
import { type GuildMember_Guild_S2C, GuildPosition } from '#proxy/proto/GuildProto';
import { GuildModule } from '../GuildModule';
import { GuildModuleEventType } from '../GuildModuleEventType';
import { badgeOf, presenceOf } from '../memberFacts';

const [ONLINE_COLOR, OFFLINE_COLOR] = ['#414e1b', '#74736a'];
const BADGE_WIDTH = 42;

/** A member of the player's guild. Officers see a menu button in all rows but their own. */
export class MemberItemComp extends BaseItemRender<GuildMember_Guild_S2C> {
  private readonly ui = this.parts({
    itemBg: GameSprite,
    playerHeadNode: PlayerHeadDataComponent,
    offcial_img: GameSprite,
    nameLb: Label,
    fightCapLb: Label,
    playerStateLb: Label,
    openOperationBtn: GameButton,
  });

  /** The menu opens beside this button. */
  get button(): GameButton {
    return this.ui.openOperationBtn;
  }

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.button, () =>
      GuildModule.Ins.dispatchEvent(GuildModuleEventType.SelectGuildMemberOperateBtn, this),
    );
  }

  override dataChanged(): void {
    const { ui } = this;
    const { baseInfo, position } = this.data;
    const isOwn = isMe(baseInfo?.playerId);
    ui.itemBg.source = isOwn ? 'kit/card_gold' : 'kit/card';
    if (baseInfo) ui.playerHeadNode.data = { baseInfo };
    const badge = badgeOf(position);
    ui.offcial_img.source = badge;
    ui.nameLb.node.x = badge ? BADGE_WIDTH : 0;
    ui.nameLb.string = baseInfo?.name ?? '';
    ui.fightCapLb.string = NumberFormatUtils.formatNumStyle1(baseInfo?.fightCap ?? 0);
    const { words, isOnline } = presenceOf(awayFor(baseInfo));
    ui.playerStateLb.string = words;
    ui.playerStateLb.node.color = isOnline ? ONLINE_COLOR : OFFLINE_COLOR;
    ui.openOperationBtn.node.active =
      !isOwn && GuildModule.Ins.position !== GuildPosition.EGuildPositionTypeOridinary;
  }
}
