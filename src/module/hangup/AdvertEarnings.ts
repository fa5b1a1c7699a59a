import { ADV_FUNTION_NAME } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import { BaseModule } from '#runtime/BaseModule';
import { clock } from '#runtime/Clock';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';

const AD = { ad_position: ADV_FUNTION_NAME.HangupReward };
/** Milliseconds until a failed claim is repeated. */
const RETRY_DELAY = 10_000;

/** Claims earnings for a watched advertisement, and repeats the claim until the server has answered it. */
@MVCRegister
export class AdvertEarnings extends BaseModule {
  static get Ins(): AdvertEarnings {
    return single(AdvertEarnings);
  }

  private retryTimer = 0;

  override onEnterGame(): void {
    this.hear(SDKMgr.Ins, SDKMgrEvents.AdWatchDone, ({ ad_position }) => {
      if (ad_position === AD.ad_position) this.claim();
    });
  }

  override onExitGame(): void {
    clock.cancel(this.retryTimer);
  }

  watch(): void {
    SDKMgr.Ins.sdk.playAds(AD);
  }

  private claim(): void {
    clock.cancel(this.retryTimer);
    // The server pays at most once an hour, so a repeated claim is never paid twice.
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason !== 'refused') this.retryTimer = clock.after(RETRY_DELAY, () => this.claim());
    });
    HangUpSystemProxy.Ins.GetADHangUpRewardsRequest([waiter]);
  }
}
