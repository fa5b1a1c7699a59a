import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { i18n } from '#framework/runtime/i18n';
import { LogMgr } from '#framework/runtime/LogMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { BaseSDK } from './BaseSDK';
import { reportFacts } from './reportFacts';
import { SDKMgrEvents } from './SDKMgrEvents';
import type { AdvertRecord, Command, CommandAnswer, SdkFacade } from './SdkInterface';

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

/** What a page may offer as its global `_h5_platform`. */
interface PagePlatform {
  callJsFunc?: (sender: unknown, values: [AdsMessage]) => void;
  login(done: (answer: LoginAnswer) => void): void;
  loginOut?(): void;
  purchase(record: object): void;
  gameReport(record: object, done: () => void): void;
  share(record: object, done: () => void): void;
  cmd(command: Command, answer: CommandAnswer): void;
  loadAd(record: { data: AdvertRecord; info: object }): void;
}

interface AdsMessage {
  type?: string;
  result?: string;
  data?: unknown;
  code?: number;
  err?: number;
  msg?: string;
}

/** The client as a web page. */
export class H5Sdk extends BaseSDK {
  private readonly page = (globalThis as { _h5_platform?: PagePlatform })._h5_platform;

  constructor() {
    super();
    if (this.page) this.page.callJsFunc = (sender, values) => this.callJS(sender, values);
  }

  override init(facade: SdkFacade): void {
    super.init(facade);
    facade.jscb('initCB', { method: 'initCB' });
  }

  override login(): void {
    if (!this.page) {
      this.facade?.jscb('loginCB', { err: 1, errMsg: i18n('当前页面不支持平台登录') });
      return;
    }
    this.page.login((answer) => {
      const { facade } = this;
      if (!facade) return;
      if (answer.isBlockRecharge) facade.blockRechargeFromThirdSdk = true;
      if (answer.getOrderExt) facade.getOrderExt = answer.getOrderExt;
      const { err, cch_id, app_id, openid, token, ext } = answer;
      facade.jscb('loginCB', { err, cch_id, app_id, s_uid: openid, verify_token: token, ext });
    });
  }

  override loginOut(): void {
    this.page?.loginOut?.();
  }

  override purchase(text: string): void {
    this.page?.purchase(JSON.parse(text));
  }

  override gameReport(record: { type: string; data: object }): void {
    this.page?.gameReport(record, () => {});
  }

  override share(record: { type: number; friendId?: number }): void {
    this.page?.share(record, () => {});
  }

  override copyToClipBoard(text: string, done?: (success: boolean) => void): void {
    const field = document.createElement('textarea');
    field.value = text;
    field.readOnly = true;
    field.style.cssText = 'position:fixed;left:-999px';
    document.body.appendChild(field);
    let success = false;
    try {
      field.select();
      success = document.execCommand('copy');
    } catch (error) {
      LogMgr.logWarning('The page refused to copy', error);
    }
    field.remove();
    done?.(success);
  }

  override cmd(command: Command, answer?: CommandAnswer): void {
    this.page?.cmd(command, (record) => answer?.(record));
  }

  override restart(): void {
    location.reload();
  }

  override exitGame(): void {
    window.close();
    // A window that no script opened stays: an empty page is all that can be done.
    location.replace('about:blank');
  }

  override callJS(sender: unknown, [message]: [AdsMessage]): void {
    if (message?.type !== 'Ads') {
      super.callJS(sender, [message]);
      return;
    }
    const { result, data, code, err, msg } = message;
    if (result === 'success') this.facade?.dispatchEvent(SDKMgrEvents.AdWatchDone, data);
    else if (code === -1) PopMgr.Ins.show(i18n('看完广告，才能获得奖励哦'));
    else PopMgr.Ins.show(`${i18n('拉起广告失败:')}${code ?? 0},${err ?? 0},${msg ?? ''}`);
  }

  override loadAds(): void {
    this.facade?.dispatchEvent(SDKMgrEvents.AdLoadDone);
  }

  override playAds(advert: AdvertRecord): void {
    if (AgentConfig.Ins.getAgentCode === 'test') {
      this.facade?.dispatchEvent(SDKMgrEvents.AdWatchDone, advert);
      return;
    }
    if (!this.page) {
      this.callJS(this, [{ type: 'Ads', result: 'fail' }]);
      return;
    }
    const { role_id, role_name, role_level } = reportFacts();
    const server = AgentMgr.Ins.selectServer;
    const info = {
      sid: server?.area ?? '',
      sname: server?.s_name ?? '',
      role_id: String(role_id),
      role_name,
      role_level: String(role_level),
      app_ext: '',
    };
    this.page.loadAd({ data: advert, info });
  }
}
