import { ADV_FUNTION_NAME } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { AdvertClaims } from '#module/common/AdvertClaims';
import { awaitGains } from '#module/net/lateGains';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { HangUpModule } from './HangUpModule';
import { HangUpModuleEventType } from './HangUpModuleEventType';

const AD = { ad_position: ADV_FUNTION_NAME.HangupReward };

/** Claims earnings for a watched advertisement. */
@MVCRegister
export class AdvertEarnings extends BaseModule {
  static get Ins(): AdvertEarnings {
    return single(AdvertEarnings);
  }

  private readonly claims = new AdvertClaims(
    'HangupAdverts',
    (_, args) => {
      const waiter = new RequestWaiter(undefined, awaitGains);
      HangUpSystemProxy.Ins.GetADHangUpRewardsRequest([...args, waiter]);
    },
    () => HangUpModule.Ins.hangupInfo?.hangUpADDt ?? 0,
  );

  /** Whether the earnings for the last advertisement are still to come. Another one would bring nothing. */
  get isClaiming(): boolean {
    return this.claims.isOpen();
  }

  override onEnterGame(): void {
    this.claims.begin();
    this.hear(SDKMgr.Ins, SDKMgrEvents.AdWatchDone, ({ ad_position }) => {
      if (ad_position === AD.ad_position) this.claims.claim();
    });
    this.hear(HangUpModule.Ins, HangUpModuleEventType.InfoUpdate, () => this.claims.onCounted());
  }

  override onExitGame(): void {
    this.claims.clear();
  }

  watch(): void {
    SDKMgr.Ins.sdk.playAds(AD);
  }
}
