import { ADV_FUNTION_NAME } from '#core/constant/ClientEnum';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { Adverts } from '#module/common/Adverts';
import { awaitGains } from '#module/net/lateGains';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { HangUpModule } from './HangUpModule';
import { HangUpModuleEventType } from './HangUpModuleEventType';

/** Claims earnings for a watched advertisement. */
@MVCRegister
export class AdvertEarnings extends BaseModule {
  static get Ins(): AdvertEarnings {
    return single(AdvertEarnings);
  }

  private readonly adverts = new Adverts(
    ADV_FUNTION_NAME.HangupReward,
    (_, args) => {
      const waiter = new RequestWaiter(undefined, awaitGains);
      HangUpSystemProxy.Ins.GetADHangUpRewardsRequest([...args, waiter]);
    },
    () => HangUpModule.Ins.hangupInfo?.hangUpADDt ?? 0,
  );

  /** Whether the earnings for the last advertisement are still to come. Another one would bring nothing. */
  get isClaiming(): boolean {
    return this.adverts.isOpen();
  }

  override onEnterGame(): void {
    this.adverts.begin();
    this.hear(HangUpModule.Ins, HangUpModuleEventType.InfoUpdate, () => this.adverts.onCounted());
  }

  override onExitGame(): void {
    this.adverts.clear();
  }

  watch(): void {
    this.adverts.watch();
  }
}
