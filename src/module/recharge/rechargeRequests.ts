import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { BagModule } from '#module/bag/BagModule';
import type { UseProp_Bag_C2S } from '#proxy/proto/BagProto';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';

/** One after the other: a second press must not pay twice. */
let isBusy = false;

function ask(send: (args: unknown[]) => void, done?: () => void): void {
  if (isBusy) return;
  isBusy = true;
  const finish = () => {
    isBusy = false;
    done?.();
  };
  const fail = (failure: RequestFailure) => {
    isBusy = false;
    // The server has told why it refuses.
    if (failure.reason === 'refused') return;
    PopMgr.Ins.addMidMsg(i18n('请求失败，请重试'));
    refresh(failure);
  };
  send([new RequestWaiter(finish, fail)]);
}

/** What the player has, as the server knows it. After a lost line the login tells it anyway. */
function refresh(failure: RequestFailure): void {
  BagModule.Ins.doubt(failure);
  if (failure.reason === 'timeout') PlayerInfoProxy.Ins.GetPlayerInfoRequest();
}

/** What paying with things asks the game server for. Bag and player hear the answers. */
export const rechargeRequests = {
  refresh: (): void => refresh({ reason: 'timeout' }),
  /** `id` names the goods. */
  payWithItem: (payment: UseProp_Bag_C2S, done?: () => void): void =>
    ask((args) => BagProxy.Ins.UsePropRequest(payment, args), done),
  buyVipGift: (vipLevel: number): void =>
    ask((args) => PlayerInfoProxy.Ins.GetVipLevelGiftRequest({ vipLevel }, args)),
};
