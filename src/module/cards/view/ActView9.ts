import { withoutNumbers } from '#component/ui/item/withoutNumbers';
import { VipUpgradeLO } from '#config/table/shops';
import { BTN_COLOR } from '#core/constant/gameCodes';
import { TouchType } from '#engine/input/EventTouch';
import { Widget } from '#engine/layout/Widget';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { PlayerModule } from '#module/player/PlayerModule';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { i18n } from '#runtime/i18n';
import { drawCardButton } from '../cardButton';
import { type Card, cardOf, tapCard } from '../cards';

const [MONTH_CARD, LIFETIME_CARD] = [ActivityType.MonthCard, ActivityType.WholeLifeCard];
const UNKNOWN_GOODS = '尚未获取月卡信息，请稍后再试';

/** Height of the page if it opens alone, and not in the entrance window. */
const STANDALONE_HEIGHT = 972;

/** Monthly and lifetime card side by side. The lifetime card's daily gift comes by mail. */
export class ActView9 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/ActView9';
  private readonly ui = this.parts({
    gp_rewards9: ListView,
    gp_rewards92: ListView,
    btn_ope9: CommonButtonComponent,
    btn_ope92: CommonButtonComponent,
    taken9: Node,
    taken92: Node,
    daysLeft: Node,
    lb_time: Label,
    lb_eDayGet9: Label,
    lb_eDayGet92: Label,
    aloneVeil: Node,
    aloneGround: Node,
    btn_close: Node,
  });

  override init(root: Node, standsAlone = true): void {
    this.ui.aloneVeil.active = standsAlone;
    this.ui.aloneGround.active = standsAlone;
    this.ui.btn_close.active = standsAlone;
    const widget = root.getComponent(Widget);
    if (!standsAlone || !widget) return;
    widget.top = undefined;
    widget.bottom = undefined;
    widget.verticalCenter = 0;
    root.height = STANDALONE_HEIGHT;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const [month, lifetime] = [cardOf(MONTH_CARD), cardOf(LIFETIME_CARD)];
    this.ui.btn_ope9.node.active = month !== undefined;
    this.ui.btn_ope92.node.active = lifetime !== undefined;
    if (month) this.update9(month);
    if (lifetime) this.update92(lifetime);
  }

  override addEvents(): void {
    super.addEvents();
    this.hear(this.ui.aloneVeil, TouchType.TOUCH_END, () => this.close());
    this.onTap(this.ui.btn_ope9, () => tapCard(MONTH_CARD, UNKNOWN_GOODS));
    this.onTap(this.ui.btn_ope92, () => {
      if (cardOf(LIFETIME_CARD)?.isValid) PopMgr.Ins.show(i18n('已购买'));
      else tapCard(LIFETIME_CARD, UNKNOWN_GOODS);
    });
  }

  override serves(code: number | undefined): boolean {
    return code === MONTH_CARD || code === LIFETIME_CARD;
  }

  private update9(card: Card): void {
    const { ui } = this;
    const isTaken = card.isValid && card.isClaimed;
    const [daily] = EntityDataLoader.Ins.getRewardList(card.daily).entites;
    ui.lb_eDayGet9.string = String(daily?.num ?? 0);
    this.draw(ui.btn_ope9, card);
    ui.btn_ope9.node.active = !isTaken;
    ui.daysLeft.active = isTaken;
    ui.lb_time.string = i18n('${0}天', card.daysLeft ?? 0);
    // These are the gains of the purchase. The button claims the day's gift.
    this.showAtOnce(card, ui.gp_rewards9, ui.taken9);
  }

  private update92(card: Card): void {
    const { ui } = this;
    const level = Math.max(1, PlayerModule.Ins.playerVip.vipLevel);
    const [mailed] = VipUpgradeLO.get(level)?.wholeLifeCardEmailRewards.entites ?? [];
    ui.lb_eDayGet92.string = String(mailed?.num ?? 0);
    if (card.isValid) {
      ui.btn_ope92.string = i18n('已购买');
      ui.btn_ope92.color = BTN_COLOR.GRAY;
    } else this.draw(ui.btn_ope92, card);
    this.showAtOnce(card, ui.gp_rewards92, ui.taken92);
  }

  private draw(button: CommonButtonComponent, card: Card): void {
    drawCardButton(button, card);
    const price = RechargeModule.Ins.getGoodInfo(card.goods)?.price;
    if (!card.isValid && price !== undefined) button.string = i18n('${0}元购买', price);
  }

  /** Shows the gains of the purchase. After it they are grey, with a tick. */
  private showAtOnce({ atOnce, isValid }: Card, rewards: ListView, tick: Node): void {
    rewards.setData(isValid ? withoutNumbers(atOnce) : atOnce);
    UIUtils.setGrey(rewards.node, isValid);
    tick.active = isValid;
  }
}
