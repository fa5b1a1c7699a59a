import { BaseModule } from '#framework/runtime/BaseModule';
import { MVCRegister } from '#framework/runtime/MVCRegister';
import { single } from '#framework/runtime/single';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import type { GoodsInfo } from './GoodsInfo';
import type { PurchaseVO } from './PurchaseVO';
import { RechargeMgr } from './RechargeMgr';
import { type RechargeEvents, RechargeModuleEventType } from './RechargeModuleEventType';

export { RechargeModuleEventType };

/** What is sold for money, and the purchase under way. */
@MVCRegister
export class RechargeModule extends BaseModule<RechargeEvents> {
  static get Ins(): RechargeModule {
    return single(RechargeModule);
  }

  goodList: readonly GoodsInfo[] = [];
  purchaseInfo: PurchaseVO | undefined;

  override onLoad(): void {
    // What was bought counts from now on, and other goods may be offered.
    PlayerInfoProxy.Ins.listen('PushRechargeP', () => RechargeMgr.Ins.getGoodList());
    PlayerInfoProxy.Ins.listen('PushRechargeSuccessP', (_, [{ orderId }]) => {
      RechargeMgr.Ins.onDelivered(orderId);
      this.dispatchEvent(RechargeModuleEventType.PushRechargeSuccessPPush, orderId);
    });
  }

  override onEnterGame(): void {
    RechargeMgr.Ins.getGoodList();
  }

  /** The service also hands over what was paid for while the line was down. */
  override onUpdateData(): void {
    RechargeMgr.Ins.getGoodList();
  }

  override onExitGame(): void {
    this.goodList = [];
    this.purchaseInfo = undefined;
  }

  getGoodInfo(id: number | string): GoodsInfo | undefined {
    return this.goodList.find((goods) => goods.id === Number(id));
  }

  updateGooldList(reply: { data?: GoodsInfo[] }): void {
    if (!Array.isArray(reply.data)) return;
    this.goodList = reply.data;
    this.dispatchEvent(RechargeModuleEventType.GoodListUpdated);
  }
}
