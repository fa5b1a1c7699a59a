import { Account } from '#core/agent/Account';
import { CMD_RESULT } from '#core/constant/ClientEnum';
import { PopMgr } from '#framework/view/PopMgr';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { BaseSDK } from './BaseSDK';
import { roleTexts } from './reportFacts';
import { SDKMgrEvents } from './SDKMgrEvents';
import type { AdvertRecord, Command, CommandAnswer, HostMessage, SdkFacade } from './SdkInterface';

interface LoginAnswer {
  err?: unknown;
  openid?: string;
  token?: string;
  ext?: object;
  cch_id?: string;
  app_id?: string;
  isBlockRecharge?: boolean;
  getOrderExt?: Record<string, unknown>;
}

/** Milliseconds after which an advertisement counts as over if the host hasn't told its result. */
const AD_TIMEOUT = 300_000;
/** Milliseconds within which a host has loaded an advertisement. Until then the player can still tap the button. */
const AD_LOADING_TIME = 10_000;

/** The object through which the page reaches its host. */
export interface HostPlatform {
  /** Set by the client: receives the host's messages. */
  callJsFunc?: (sender: unknown, values: [HostMessage]) => void;
  login(done: (answer: LoginAnswer) => void): void;
  purchase(record: object): void;
  gameReport(record: object, done: () => void): void;
  share(record: object, done: () => void): void;
  cmd(command: Command, answer: CommandAnswer): void;
  /** The result arrives as a message of type "Ads". */
  loadAd(record: { data: AdvertRecord; info: object }): void;
}

/** A host that is reached through an object on the page. Without the object, calls to the host do nothing or fail. */
export abstract class PlatformSdk<P extends HostPlatform> extends BaseSDK {
  /** The account that has logged in last. */
  private openid = '';
  /** Time of the request for the advertisement whose result is still to come. */
  private adTime = Number.NEGATIVE_INFINITY;

  constructor(protected readonly platform: P | undefined) {
    super();
    if (platform) platform.callJsFunc = (sender, values) => this.callJS(sender, values);
  }

  override init(facade: SdkFacade): void {
    super.init(facade);
    facade.jscb('initCB', { method: 'initCB' });
  }

  override login(): void {
    if (!this.platform) {
      this.facade?.jscb('loginCB', { err: 1, errMsg: i18n('当前页面不支持平台登录') });
      return;
    }
    this.platform.login((answer) => {
      const { facade } = this;
      if (!facade) return;
      const { err, cch_id, app_id, openid, token, ext } = answer;
      if (openid && this.openid && openid !== this.openid) {
        // The last account's payment settings don't hold for this one.
        facade.blockRechargeFromThirdSdk = false;
        facade.getOrderExt = {};
      }
      this.openid = openid || this.openid;
      if (answer.isBlockRecharge) facade.blockRechargeFromThirdSdk = true;
      if (answer.getOrderExt) facade.getOrderExt = answer.getOrderExt;
      facade.jscb('loginCB', { err, cch_id, app_id, s_uid: openid, verify_token: token, ext });
    });
  }

  override purchase(text: string): void {
    this.platform?.purchase(JSON.parse(text));
  }

  override gameReport(record: { type: string; data: object }): void {
    this.platform?.gameReport(record, () => {});
  }

  override share(record: { type: number; friendId?: number }): void {
    this.platform?.share(record, () => {});
  }

  override cmd(command: Command, answer?: CommandAnswer): void {
    this.platform?.cmd(command, (record) => answer?.(record));
  }

  override callJS(sender: unknown, [message]: [HostMessage]): void {
    if (message?.type === 'Ads') this.onAdvert(message);
    else super.callJS(sender, [message]);
  }

  override loadAds(): void {
    this.facade?.dispatchEvent(SDKMgrEvents.AdLoadDone);
  }

  override get isShowingAd(): boolean {
    return clock.now() < this.adTime + AD_TIMEOUT;
  }

  override playAds(advert: AdvertRecord): void {
    if (!this.platform) {
      this.onAdvert({ result: CMD_RESULT.Fail });
      return;
    }
    // A second one would be watched in vain.
    if (clock.now() < this.adTime + AD_LOADING_TIME) return;
    this.adTime = clock.now();
    const server = Account.Ins.selectServer;
    const info = { sid: server?.area ?? '', sname: server?.s_name ?? '', ...roleTexts(), app_ext: '' };
    this.platform.loadAd({ data: advert, info });
  }

  private onAdvert({ result, data, code, err, msg }: HostMessage): void {
    this.adTime = Number.NEGATIVE_INFINITY;
    const advert = data as AdvertRecord | undefined;
    if (result === CMD_RESULT.Success && advert) this.facade?.dispatchEvent(SDKMgrEvents.AdWatchDone, advert);
    else if (code === -1) PopMgr.Ins.show(i18n('看完广告，才能获得奖励哦'));
    else PopMgr.Ins.show(`${i18n('拉起广告失败:')}${code ?? 0},${err ?? 0},${msg ?? ''}`);
  }
}
