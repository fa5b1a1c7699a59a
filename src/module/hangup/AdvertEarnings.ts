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
/** Milliseconds. */
const RETRY_AFTER = 10_000;

/** Earnings for a watched advertisement. Who has seen it to its end is paid, whatever happens to screen and line. */
@MVCRegister
export class AdvertEarnings extends BaseModule {
  static get Ins(): AdvertEarnings {
    return single(AdvertEarnings);
  }

  /** The next try to tell the server of one that it has not heard of. */
  private retry = 0;

  override onEnterGame(): void {
    this.hear(SDKMgr.Ins, SDKMgrEvents.AdWatchDone, ({ ad_position }) => {
      if (ad_position === AD.ad_position) this.claim();
    });
  }

  override onExitGame(): void {
    clock.cancel(this.retry);
  }

  watch(): void {
    SDKMgr.Ins.sdk.playAds(AD);
  }

  private claim(): void {
    clock.cancel(this.retry);
    // The server pays one an hour at most, so asking again never pays twice.
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason !== 'refused') this.retry = clock.after(RETRY_AFTER, () => this.claim());
    });
    HangUpSystemProxy.Ins.GetADHangUpRewardsRequest([waiter]);
  }
}
