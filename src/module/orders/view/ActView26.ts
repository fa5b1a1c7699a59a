import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { currentOrder, floorOrder, floorSteps } from '#rules/activities/warOrders';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { ActView26Component } from '../items/ActView33Comp';
import { type OrderRow, orderRows } from '../orderRows';
import { floorsPassed } from '../progress';
import { ActView26RewardView } from '../views';
import { claimOrder } from './LevelBoard';
import { PinnedGift } from './PinnedGift';
import { TargetScroll } from './TargetScroll';

/** Tower Pass: gifts for floors of the tower. One purchase opens all of them; there is no free side. */
export class ActView26 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView26';
  private readonly ui = this.parts({
    list_rewards: ScrollerListComponent,
    big_reward: ActView26Component,
    btn_buy: CommonButtonComponent,
    lb_layerId: Label,
    node_fan: Node,
    mult_lb: Label,
    buyWords: Node,
  });
  private target!: TargetScroll;
  private pinned!: PinnedGift;

  override init(): void {
    this.code = ActivityType.ChampionWarOrder;
    this.target = new TargetScroll(this.ui.list_rewards);
    this.pinned = new PinnedGift(this.ui.list_rewards, this.ui.big_reward);
  }

  override initRunData(): void {
    this.target.begin();
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { ui } = this;
    const part = this.act.read(floorOrder);
    if (!part) return;
    const { config, data } = part;
    if (this.target.isReplaced(data.orderCode)) {
      clock.after(0, () => this.close());
      return;
    }
    const order = currentOrder(config, data.orderCode);
    const floors = floorsPassed(data);
    ui.lb_layerId.string = i18n('${0}关', floors);
    const rows = orderRows(this.code, floorSteps(order, data, floors), data, (row) => this.onRow(row), true);
    this.target.show(rows, params !== undefined);
    this.pinned.show(rows);
    const { worth = 0 } = order ?? {};
    ui.node_fan.active = !data.isPurchase && worth > 0;
    ui.mult_lb.string = i18n('${0}倍返利', worth);
    ui.buyWords.active = !data.isPurchase;
    const price = this.act.priceOf(data.rechargeLevel);
    ui.btn_buy.color = data.isPurchase ? BTN_COLOR.GRAY : BTN_COLOR.BLUE;
    if (price === undefined) ui.btn_buy.string = i18n('商品信息错误');
    else ui.btn_buy.string = data.isPurchase ? i18n('已解锁') : i18n('${0}元解锁', price);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_buy, () => {
      if (this.isPurchase) PopMgr.Ins.show(i18n('已兑换@own'));
      else this.offer();
    });
  }

  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    super.commonOperationHandle(asked, reply);
    if (asked[0]?.code === this.code && !ActivityModule.Ins.isOpen(this.code)) this.close();
  }

  private get isPurchase(): boolean {
    return this.act.read(floorOrder)?.data.isPurchase ?? false;
  }

  private onRow(row: OrderRow): void {
    if (row.status !== REWARD_STATUS.AVAILABLE) return;
    if (this.isPurchase) claimOrder(this.act, row, 'code');
    else this.offer();
  }

  private offer(): void {
    UIMgr.Ins.open(ActView26RewardView, UILayerType.View);
  }
}
