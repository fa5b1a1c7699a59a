import { RequestGate } from '#extension/socket/RequestGate';
import { isLost, RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule } from '#module/bag/BagModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { askForGains } from '#module/net/lateGains';
import type { UseProp_Bag_C2S } from '#proxy/proto/BagProto';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';

const gate = new RequestGate((failure) => {
  if (isLost(failure)) PopMgr.Ins.addMidMsg(i18n('没有收到支付结果，已支付的商品会自动送达'));
});

/** Requests for purchases that are paid with things of the game. The stores of bag and player handle the replies. */
export const rechargeRequests = {
  /**
   * Whether the result of the last purchase is still to come. If so, the player is told. Until then, a dialog could offer
   * goods that are sold out.
   */
  mustWait(): boolean {
    const isPaying = gate.asked.size > 0;
    if (isPaying) PopMgr.Ins.show(i18n('支付中，请稍后再试'));
    return isPaying || BagProxy.Ins.mustWait() || PlayerInfoProxy.Ins.mustWait();
  },
  /** Loads items and money anew. `then` is called when they have arrived. */
  refresh(then: () => void): void {
    BagProxy.Ins.GetPlayerItemRequest();
    PlayerInfoProxy.Ins.GetPlayerInfoRequest([new RequestWaiter(then)]);
  },
  /** `id` names the goods. */
  payWithItem(payment: UseProp_Bag_C2S, done?: () => void): void {
    if (BagProxy.Ins.mustWait()) return;
    const owned = BagModule.Ins.getItemNumByID(payment.code);
    const tellIfPaid = () => {
      if (BagModule.Ins.getItemNumByID(payment.code) < owned) PopMgr.Ins.addMidMsg(i18n('商品已送达'));
    };
    askForGains(
      gate,
      (args) => BagProxy.Ins.UsePropRequest(payment, args),
      (failure) => {
        if (!failure) done?.();
        else if (isLost(failure)) LostAnswers.Ins.whenReloaded(tellIfPaid);
      },
    );
  },
  buyVipGift: (vipLevel: number): void =>
    askForGains(gate, (args) => PlayerInfoProxy.Ins.GetVipLevelGiftRequest({ vipLevel }, args)),
};
