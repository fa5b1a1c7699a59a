import { device } from '#engine/host/Device';
import { PopMgr } from '#framework/view/PopMgr';
import type { FaultReporter } from '#runtime/faults';
import type { AdvertRecord, Command, CommandAnswer, HostMessage, SdkFacade } from './SdkInterface';

/** Functions of the host that the game calls. They do nothing unless an adapter overrides them. */
export class BaseSDK {
  protected facade: SdkFacade | undefined;

  /** Whether the host is showing an advertisement, whose result is still to come. */
  get isShowingAd(): boolean {
    return false;
  }

  init(facade: SdkFacade): void {
    this.facade = facade;
  }

  login(): void {}
  loginOut(): void {}
  /** Takes a purchase as JSON text. */
  purchase(_text: string): void {}
  gameReport(_record: { type: string; data: object }): void {}
  share(_record: { type: number; friendId?: number }): void {}
  /** Calls back only if the host reports the result. */
  copyToClipBoard(_text: string, _done?: (success: boolean) => void): void {}
  addShortcut(_record: object): void {}
  cmd(_command: Command, _answer?: CommandAnswer): void {}
  openURL(_address: string): void {}
  switchAccount(): void {}
  restart(): void {}
  exitGame(): void {}

  /** Code of the operating system, for which remote switches may have a value of their own. */
  getOsCode(): number {
    return device.os;
  }

  getDeviceId(): string {
    return 'not_unique';
  }

  onShow(): void {}
  onHide(): void {}
  minGame(_record: object): void {}

  /** Installs the page's error hook; a new one replaces the old. */
  startWatchError(report: FaultReporter): void {
    globalThis.onerror = (message, file, line, column, error) => {
      report(String(message), file, line, column, error?.stack ?? '');
    };
  }

  /** Handles a message of the host. */
  callJS(_sender: unknown, [message]: [HostMessage]): void {
    if (message?.type === 'showMsg') PopMgr.Ins.show(String(message.data ?? ''));
  }

  vibrateShort(): void {}
  loadAds(): void {}
  playAds(_advert: AdvertRecord): void {}
}
