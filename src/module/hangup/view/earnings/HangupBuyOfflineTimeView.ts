import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { earningsRequests } from '../../earningsRequests';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { isSaleOn, offersLeft, offlineTimeSale, type TimeOffer } from '../../offlineTimeSale';

/** Sells offers that permanently raise the time for which offline earnings accumulate. */
export class HangupBuyOfflineTimeView extends BasePanel {
  override skinName = 'hangup/prefabs/view/hangupBuyOfflineTimeView';
  private readonly ui = this.parts({
    countdownLb: Label,
    limits: Node,
    lb_curTime: Label,
    arrow: Node,
    lb_toTime: Label,
    btn_buyTime: CommonButtonComponent,
  });

  override initRunData(): void {
    earningsRequests.refresh();
  }

  override updateView(): void {
    const { ui, offer, limit } = this;
    const isOn = isSaleOn();
    ui.limits.active = ui.btn_buyTime.node.active = isOn;
    ui.lb_curTime.string = hours(limit);
    ui.arrow.active = ui.lb_toTime.node.active = offer !== undefined;
    ui.lb_toTime.string = offer ? hours(limit + offer.seconds) : '';
    const price = offer && offlineTimeSale.priceOf(offer);
    if (!offer) ui.btn_buyTime.string = i18n('已售空');
    else ui.btn_buyTime.string = price ? i18n('${0}元兑换', price) : i18n('兑 换');
    ui.btn_buyTime.isGrey = !offer;
    const start = HangUpModule.Ins.hangupInfo?.hangUpLGDt ?? 0;
    ui.countdownLb.string = TimerManager.getFormatBySecond1(start + limit - TimerManager.getServerTime());
  }

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.InfoUpdate, this.updateView);
    this.onTap(this.ui.btn_buyTime, this.onBuy);
    // Also shows a sale or a price that arrives later.
    this.timers.every(1, this.updateView);
  }

  private get offer(): TimeOffer | undefined {
    return offersLeft()[0];
  }

  private get limit(): number {
    return HangUpModule.Ins.hangupInfo?.hangUpLimit ?? 0;
  }

  private onBuy(): void {
    const { offer } = this;
    if (!offer) PopMgr.Ins.show(i18n('已售空'));
    else if (offlineTimeSale.buy(offer)) this.close();
    else PopMgr.Ins.show(i18n('找不到商品信息'));
  }
}

/** Text of the hours with one decimal, rounded down. */
const hours = (seconds: number) => i18n('${0}小时', Math.floor(seconds / 360) / 10);
