import { Account } from '#core/agent/Account';
import { AgentConfig } from '#core/agent/AgentConfig';
import { LoginStageType } from '#core/agent/LoginStageType';
import { CLIENT_TYPE, PerformType } from '#core/constant/ClientEnum';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { type FaultReporter, setFaultReporter } from '#runtime/faults';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { BaseSDK } from './BaseSDK';
import { ErrorReports } from './ErrorReports';
import { FunnelReports } from './FunnelReports';
import { H5Sdk } from './H5Sdk';
import { NativeCaller } from './NativeCaller';
import { NativeSdk } from './NativeSdk';
import { QqzonesSdk } from './QqzonesSdk';
import type { ReportType } from './ReportType';
import { reportFacts } from './reportFacts';
import { SceenRecordMgr } from './SceenRecordMgr';
import { type SDKEvents, SDKMgrEvents, type SdkLogin } from './SDKMgrEvents';
import { CmdType, type SdkFacade, type TaskProgress } from './SdkInterface';
import { WechatXYXSdk } from './WechatXYXSdk';

const LOGIN_RETRIES = 3;

/** The adapter of each kind of host. */
const sdkAdapters: Partial<Record<number, new () => BaseSDK>> = {
  [CLIENT_TYPE.H5]: H5Sdk,
  [CLIENT_TYPE.Native]: NativeSdk,
  [CLIENT_TYPE.Xyx]: WechatXYXSdk,
  [CLIENT_TYPE.Qqzone]: QqzonesSdk,
  [CLIENT_TYPE.iOS]: NativeSdk,
  [CLIENT_TYPE.Android]: NativeSdk,
};

/** Switches that have a value for each OS code. */
const SWITCHES_BY_OS = new Set([
  PerformType.BlockRecharge,
  PerformType.FrameRate,
  PerformType.IosUrlRecharge,
]);

/** Widens the type of a fallback value: 0 allows any number. */
type Widened<T> = T extends number ? number : T extends string ? string : T;

/** The game's single interface to its host. */
export class SDKMgr extends Listener<SDKEvents> implements SdkFacade {
  static get Ins(): SDKMgr {
    return single(SDKMgr);
  }

  /** Counts what the player did in the host's game club. Set by the community feature. */
  updateGameClub: (progress: TaskProgress[]) => void = () => {};
  blockRechargeFromThirdSdk = false;
  /** Sent with every recharge order. */
  getOrderExt: Record<string, unknown> = {};
  readonly globalIAPRate = 1;
  readonly globalIAPIcon = '';
  private adapter: BaseSDK | undefined;
  private loginRetries = LOGIN_RETRIES;
  private onReady: (() => void) | undefined;
  private readonly funnel = new FunnelReports(this);
  private readonly errors = new ErrorReports(this);

  get globalIAPSuffix(): string {
    return i18n('元');
  }

  /** The adapter for the host, created on first use. */
  get sdk(): BaseSDK {
    if (!this.adapter) {
      this.adapter = new (sdkAdapters[AgentConfig.Ins.clientType] ?? BaseSDK)();
      SceenRecordMgr.Ins.tellHost = (command) => this.sdk.cmd(command);
    }
    return this.adapter;
  }

  /** Calls back once, when the host is ready. That may happen before this function returns. */
  sdkInit(onReady: () => void): void {
    this.log('初始化SDK');
    this.onReady = onReady;
    this.sdk.init(this);
  }

  jscb(name: string, data: Record<string, unknown>): void {
    switch (name) {
      case 'initCB': {
        this.log('初始化SDK完成');
        const ready = this.onReady;
        this.onReady = undefined;
        ready?.();
        break;
      }
      case 'loginCB':
        this.onLogin(data);
        break;
      case 'buyCB':
        this.dispatchEvent(SDKMgrEvents.PayCB, data);
        break;
      case 'logoutCB':
        this.dispatchEvent(SDKMgrEvents.LogoutCB, data as { code: number });
        break;
      case 'onXyxStatusCB':
        this.dispatchEvent(SDKMgrEvents.XYXCB, data);
        break;
    }
  }

  /**
   * The value of a remote switch, or `fallback` if it is missing or false. It is cached until the switches are loaded
   * again.
   */
  getPerformConfig<T>(type: PerformType, fallback: T): Widened<T> {
    const config = AgentConfig.Ins;
    const cached = config.knownSwitches.get(type);
    if (type !== PerformType.BlockRecharge && cached !== undefined && cached !== null)
      return cached as Widened<T>;
    let value = config.getSwitch(type);
    if (SWITCHES_BY_OS.has(type)) {
      value = (value as Record<string, unknown> | null | undefined)?.[this.sdk.getOsCode()];
    }
    if (type === PerformType.BlockRecharge) value = this.blockRechargeFromThirdSdk || (value ?? false);
    if (value === undefined || value === false) value = fallback;
    config.knownSwitches.set(type, value);
    return value as Widened<T>;
  }

  /** Whether a mini-game host shows its own menu at the upper right, for which screens make room. */
  get hasHostMenu(): boolean {
    return DeviceUtils.IsXyx && this.getPerformConfig(PerformType.XYXUIFit, 1) === 1;
  }

  /** Whether the channel has closed a feature. */
  isModuleBlock(feature: number): boolean {
    const blocked = this.getPerformConfig<unknown>(PerformType.BlockModules, []);
    return Array.isArray(blocked) && blocked.includes(feature);
  }

  clearCache(): void {
    AgentConfig.Ins.knownSwitches.clear();
  }

  /** Gives the player's data to the host, which shows them to friends. */
  SaveOpenContextData(extra = ''): void {
    const facts = reportFacts();
    this.sdk.cmd({
      type: CmdType.SaveOpenContextData,
      role_id: facts.role_id,
      role_name: facts.role_name,
      role_level: facts.role_level,
      fightCap: facts.role_fightCap,
      hangUpId: facts.roleMap,
      extra,
    });
  }

  onVersionUpdate(): void {
    UIMgr.Ins.open('ForceUpdateView', UILayerType.View);
  }

  /** Calls the native shell, if there is one. */
  callNative(call: { method: string }): void {
    NativeCaller.Ins.call(JSON.stringify(call));
  }

  nodeRecord(node: ReportType, extra?: unknown): void {
    this.funnel.report(node, extra);
  }

  /** Starts to report all errors, caught or not. */
  startWatchError(): void {
    const report: FaultReporter = (...error) => this.errors.report(...error);
    setFaultReporter(report);
    this.sdk.startWatchError(report);
  }

  customReportError(message: string, detail: string): void {
    this.errors.report(message, undefined, undefined, undefined, detail);
  }

  clear(): void {
    this.funnel.forgetPlayer();
  }

  private onLogin(data: Record<string, unknown>): void {
    if (!data.err) {
      this.loginRetries = LOGIN_RETRIES;
      this.dispatchEvent(SDKMgrEvents.LoginCB, data as unknown as SdkLogin);
      return;
    }
    if (this.loginRetries > 0) {
      this.loginRetries--;
      this.logError('sdk失败，再次请求登录');
      this.sdk.login();
      return;
    }
    this.loginRetries = LOGIN_RETRIES;
    Account.Ins.reach(LoginStageType.LoadingSdkFaild);
    this.dispatchEvent(SDKMgrEvents.SdkLoginFaild, data.errMsg);
  }
}
