import { TimerManager } from '#core/utils/time/TimerManager';
import { JumpMgr } from '#framework/service/JumpMgr';
import { BagModule } from '#module/bag/BagModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { Feature } from '#proxy/proto/CommonProto';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import type { GoodsInfo } from '#rules/recharge/goods';
import { BaseModule } from '#runtime/BaseModule';
import { clock } from '#runtime/Clock';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import type { PurchaseVO } from './PurchaseVO';
import { RechargeMgr } from './RechargeMgr';
import { type RechargeEvents, RechargeModuleEventType } from './RechargeModuleEventType';

export { RechargeModuleEventType };

export interface GoodsReply {
  data?: GoodsInfo[];
  /** First and last second of the sale of gold vouchers, in server time. */
  vouchers?: readonly [start: number, end: number];
}

/** All goods that are sold for money, and the purchase that is under way. */
@MVCRegister
export class RechargeModule extends BaseModule<RechargeEvents> {
  static get Ins(): RechargeModule {
    return single(RechargeModule);
  }

  /** Item code of the gold voucher. */
  readonly vouchersCode = 34800001;
  goodList: readonly GoodsInfo[] = [];
  purchaseInfo: PurchaseVO | undefined;
  /** Start and end of the sale of gold vouchers, in server seconds. */
  vouchersInfo: GoodsReply['vouchers'];

  override onLoad(): void {
    // After a purchase other goods may be on offer.
    PlayerInfoProxy.Ins.listen('PushRechargeP', () => RechargeMgr.Ins.getGoodList());
    PlayerInfoProxy.Ins.listen('PushRechargeSuccessP', (_, [{ err, orderId }]) => {
      if (err) return;
      RechargeMgr.Ins.onDelivered(orderId);
      this.dispatchEvent(RechargeModuleEventType.PushRechargeSuccessPPush, orderId);
    });
  }

  override onEnterGame(): void {
    JumpMgr.Ins.addModuleJumpConfig(Feature.Recharge, this.jump, this);
    this.hear(BagModule.Ins.counts, this.vouchersCode, this.onVouchers);
    RechargeMgr.Ins.getGoodList();
  }

  override onUpdateData(): void {
    RechargeMgr.Ins.getGoodList();
  }

  override onExitGame(): void {
    RechargeMgr.Ins.leave();
    this.goodList = [];
    this.purchaseInfo = undefined;
    this.vouchersInfo = undefined;
  }

  getGoodInfo(id: number | string): GoodsInfo | undefined {
    return this.goodList.find((goods) => Number(goods.id) === Number(id));
  }

  updateGooldList({ data, vouchers }: GoodsReply): void {
    if (!Array.isArray(data)) return;
    const wasOpen = this.isRechargeVouchersOpen();
    this.goodList = data;
    this.vouchersInfo = vouchers;
    if (this.isRechargeVouchersOpen() !== wasOpen) this.dispatchSaleChange();
    this.waitForSale();
    this.dispatchEvent(RechargeModuleEventType.GoodListUpdated);
  }

  /** Whether gold vouchers are sold now. */
  isRechargeVouchersOpen(): boolean {
    const now = TimerManager.getServerTime();
    return this.vouchersInfo !== undefined && this.vouchersInfo[0] <= now && now <= this.vouchersInfo[1];
  }

  /** Whether resource bars show the number of gold vouchers: only if the player has some. */
  showRechargeVouchersBarUI(): boolean {
    return BagModule.Ins.getItemNumByID(this.vouchersCode) > 0;
  }

  private jump(): void {
    RechargeMgr.Ins.openRechargeView();
  }

  private onVouchers(): void {
    HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.UpdateBtns);
  }

  private dispatchSaleChange(): void {
    this.dispatchEvent(RechargeModuleEventType.RechargeActivityChanged);
  }

  /** Starts a timer until the sale next opens or closes. */
  private waitForSale(): void {
    const now = TimerManager.getServerTime();
    const [start, end] = this.vouchersInfo ?? [0, 0];
    const next = [start, end + 1].find((time) => time > now);
    if (next) this.timers.after(next - now, this.onSaleTime, clock);
    else this.timers.stop(this.onSaleTime);
  }

  private onSaleTime(): void {
    this.dispatchSaleChange();
    // The list of goods contains the times of the next sale.
    RechargeMgr.Ins.getGoodList();
  }
}
