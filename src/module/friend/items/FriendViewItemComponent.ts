import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import { awayFor } from '#module/player/awayFor';
import { isMe } from '#module/player/isMe';
import { FriendGiftType } from '#proxy/proto/FriendProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';
import { captioned, i18n } from '#runtime/i18n';
import { FriendModule } from '../FriendModule';
import { friendRequests } from '../friendRequests';
import type { FriendRow } from '../friendRows';
import { FriendViewType } from '../types';
import { writeWithin } from './writeWithin';

const DAY = 86_400;
/** Longest absence in days that is shown exactly; longer ones are shown as "over …". */
const MAX_DAYS = 30;
const [ONLINE_COLOR, OFFLINE_COLOR] = ['#4ea32a', '#a98459'];
const [TAKE_COLOR, GIVE_COLOR] = ['#57d595', '#f77359'];
/** Width of the name beside one button, and beside the two of a request. */
const [NAME_WIDTH, REQUEST_NAME_WIDTH] = [276, 210];

/** A friend, a player who asks to be one, or a recommended player. */
export class FriendViewItemComponent extends BaseItemRender<FriendRow> {
  private readonly ui = this.parts({
    playerHeadNode: PlayerHeadDataComponent,
    lb_name: Label,
    lb_online: Label,
    lb_fightCap: Label,
    lb_risk: Label,
    gp_friend: Node,
    btn_gift: CommonButtonComponent,
    img_jiantou: Node,
    gp_apply: Node,
    btn_agree: GameButton,
    btn_refuse: GameButton,
    gp_recomend: Node,
    btn_apply: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    const { ui } = this;
    ui.btn_gift.setIcon(ResPathUtils.getShuzhiPath('common_icon_gl'));
    this.onTap(ui.btn_gift, this.onGift);
    this.onTap(ui.btn_agree, () => this.ask(friendRequests.agree));
    this.onTap(ui.btn_refuse, () => this.ask(friendRequests.reject));
    this.onTap(ui.btn_apply, () => this.ask(friendRequests.add));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { viewType, vo } = this.data;
    const { baseInfo = {} } = vo;
    const { name, fightCap = 0, riskLayer } = baseInfo;
    ui.playerHeadNode.data = { baseInfo: baseInfo as BaseInfo_GameDef_S2C };
    writeWithin(ui.lb_name, shownName(name), this.isRequest ? REQUEST_NAME_WIDTH : NAME_WIDTH);
    ui.lb_fightCap.string = captioned(i18n('战力:'), NumberFormatUtils.formatNumStyle1(fightCap));
    ui.lb_risk.string = riskLayer ? i18n('关卡:${0}', riskLayer) : '';
    this.drawAbsence(awayFor(baseInfo));
    ui.gp_friend.active = viewType === FriendViewType.Friend && !isMe(this.playerId);
    ui.gp_apply.active = viewType === FriendViewType.Request;
    ui.gp_recomend.active = viewType === FriendViewType.Recommend;
    this.drawGift();
  }

  private get playerId(): number {
    return this.data.vo.baseInfo?.playerId ?? 0;
  }

  private get isRequest(): boolean {
    return this.data.viewType === FriendViewType.Request;
  }

  private drawAbsence(away: number): void {
    const { lb_online } = this.ui;
    const time = TimerManager.getFormatBySecond2(away);
    const words = Math.floor(away / DAY) > MAX_DAYS ? i18n('${0}以上', time) : time;
    lb_online.string = !away ? i18n('在线') : this.isRequest ? words : i18n('${0}@ago', words);
    lb_online.node.color = away ? OFFLINE_COLOR : ONLINE_COLOR;
  }

  /** A heart from the friend is taken first, then one can be given. */
  private drawGift(): void {
    const { btn_gift, img_jiantou } = this.ui;
    const mayTake = FriendModule.Ins.canGetGift(this.playerId, FriendGiftType.Heart);
    const mayGive = !mayTake && FriendModule.Ins.canGiveGift(this.playerId, FriendGiftType.Heart);
    btn_gift.string = mayTake ? i18n('领取') : mayGive ? i18n('赠送') : '';
    if (btn_gift.label) btn_gift.label.node.color = mayTake ? TAKE_COLOR : GIVE_COLOR;
    btn_gift.isGrey = !mayTake && !mayGive;
    img_jiantou.active = mayGive;
  }

  private onGift(): void {
    if (FriendModule.Ins.canGetGift(this.playerId, FriendGiftType.Heart)) this.ask(friendRequests.collect);
    else if (FriendModule.Ins.canGiveGift(this.playerId, FriendGiftType.Heart)) this.ask(friendRequests.give);
    else PopMgr.Ins.show(i18n('没有爱心可以领取或赠送'));
  }

  /** Events of the store redraw the list after the reply. */
  private ask(request: (playerId: number) => void): void {
    if (this.playerId) request(this.playerId);
  }
}
