import { PerformType } from '#core/constant/ClientEnum';
import { LanguageType } from '#core/constant/LanguageType';
import { signed } from '#core/http/signed';
import { HttpMgr, httpParams } from '#extension/http/HttpMgr';
import { Attempts } from '#runtime/Attempts';
import { Listener } from '#runtime/Listener';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import { Account } from './Account';
import { AgentEventType } from './AgentEventType';
import { type CheckConfig, type HostAgent, hostPage, type VersionData, type VersionReply } from './HostAgent';
import { HostType } from './HostType';
import { LoginStageType } from './LoginStageType';
import { proofs } from './proofs';
import { readSwitches } from './readSwitches';

/** The login that a page address names. */
export interface LoginLink {
  agentCode: string;
  PtId: string;
  account: string;
  http_server?: string;
  http_server_shenhe?: string;
  res_host?: string;
  project?: string;
}

const RETRIES = 3;
/** The services that share one address. */
const GAME_SERVICES = [
  HostType.GetServer,
  HostType.Login,
  HostType.Recharge,
  HostType.Register,
  HostType.ExchangeCode,
  HostType.GameCenter,
];

/** The channel's configuration: identity given by the host, remote switches, versions, and service addresses. */
export class AgentConfig extends Listener {
  static get Ins(): AgentConfig {
    return single(AgentConfig);
  }

  /** Starts a hot update if this version needs one, and returns whether it did. Set by `Main`. */
  startHotUpdate: (resourceVer: string) => boolean = () => false;
  /** Makes the main objects available in the console. Set by `Main`. */
  publishForDebug: () => void = () => {};

  readonly allHost: Partial<Record<HostType, string>> = {};
  AGENT_CODE = '';
  SubPlatform = '';
  useThirdSystem = false;
  clientType = 0;
  loginChannelType = 0;
  checkConfig: CheckConfig = {};
  /** Switches that `SDKMgr` has looked up. They keep these values until the next reply about the version. */
  readonly knownSwitches = new Map<PerformType, unknown>();
  PtId = '1';
  jsVer = '';
  resourceVer = '';
  /** Empty: the table files inside the package are used. */
  configVer = '';
  packageVer = '';
  language = LanguageType.Chinese;
  /** Whether version information has been applied in this run. */
  loadAgentSucc = false;
  private host: HostAgent | undefined;
  private lookupCode = '';
  /** The starts of the login. A late reply to an earlier one is ignored, as it would begin a second login. */
  private readonly starts = new Attempts();

  constructor() {
    super();
    this.readHost();
  }

  get agent(): HostAgent | undefined {
    return this.host;
  }

  get getAgentCode(): string {
    return this.lookupCode || this.AGENT_CODE;
  }

  getHost(type: HostType): string | undefined {
    return this.allHost[type];
  }

  /** The value of a remote switch in the channel's table. */
  getSwitch(type: PerformType): unknown {
    return this.checkConfig[PerformType[type]];
  }

  /** Called at each start of the login, once the host's SDK is ready. */
  init(): void {
    this.loadAgentSucc = false;
    this.starts.begin();
    this.readHost();
    if (!this.host) {
      this.log('没有外部agent');
      return;
    }
    this.log('请求版本号', this.allHost[HostType.Center], this.AGENT_CODE, this.packageVer);
    if (hostPage.remoAgent) this.onVersion(hostPage.remoAgent);
    else this.askVersion();
  }

  /**
   * Takes the channel and the services from a login link, if the build allows such links and lists all hosts that this one
   * names. The caller then logs the account in.
   */
  updateAgent(link: LoginLink): boolean {
    if (!proofs.loginLink) {
      this.logWarning('This build takes no login links');
      return false;
    }
    if (link.http_server) {
      const hosts = [link.http_server, link.http_server_shenhe, link.res_host].filter((host) => host);
      if (hosts.some((host) => !proofs.loginLinkHosts.includes(host as string))) {
        this.logWarning('A login link names a host that this build does not know');
        return false;
      }
      this.setHosts(link);
      this.allHost[HostType.Center] = link.http_server;
    }
    this.AGENT_CODE = link.agentCode;
    const account = Account.Ins;
    account.platform = link.agentCode;
    if (link.project) account.project = link.project;
    this.PtId = link.PtId;
    if (this.host) this.host.skipSdk = 1;
    if (this.getSwitch(PerformType.LogOpen) !== 1) LogMgr.enabled = false;
    this.chooseSecurity();
    return true;
  }

  /** Asks the channel for its version, and calls back if it has changed. */
  checkJsVer(onOutdated: () => void): void {
    const params = httpParams({ action: 'get_versionInfoApi', ...this.version });
    const onReply = (_error: unknown, text: string | undefined) => {
      const version = tryReadJson<VersionReply>(text)?.data?.JSVer;
      if (version && version !== this.resourceVer) onOutdated();
    };
    HttpMgr.Ins.get(this.allHost[HostType.Center] ?? '', onReply, signed(params, this.PtId));
  }

  private readHost(): void {
    const host = hostPage.agent;
    this.host = host;
    if (!host) return;
    host.checkConfig ??= {};
    this.checkConfig = host.checkConfig;
    this.useThirdSystem = Boolean(host.useThirdSystem);
    this.clientType = host.clientType ?? 0;
    this.loginChannelType = host.loginChannelType ?? 0;
    this.PtId = String(host.PtId || '1');
    this.allHost[HostType.Center] = host.HttpSerever;
    this.SubPlatform = host.subPlatform ?? '';
    this.AGENT_CODE = host.AgentCode ?? '';
    this.lookupCode = host.getAgentCode ?? '';
    this.packageVer = host.version ?? '';
    if (host.JSVer) this.jsVer = host.JSVer;
    if (host.resourceVer) this.resourceVer = host.resourceVer;
    if (host.language) this.language = host.language;
    this.chooseSecurity();
  }

  private chooseSecurity(): void {
    const center = this.allHost[HostType.Center] ?? '';
    HttpMgr.Ins.isHttps = center.includes('https') || globalThis.location?.protocol === 'https:';
  }

  private askVersion(retries = RETRIES): void {
    const address = (this.allHost[HostType.Center] ?? '').replace('game_api', 'get_versionInfoApi');
    const onReply = this.starts.bind((_error?: Error, text?: string) => this.onVersion(text, retries));
    HttpMgr.Ins.get(address, onReply, httpParams(this.version));
  }

  /** The parameters that name the channel and the installed version of the scripts. */
  private get version() {
    return { platform: this.getAgentCode, code: this.jsVer || '0', pt_id: this.PtId || '0' };
  }

  private onVersion(reply: string | VersionReply | undefined, retries = RETRIES): void {
    this.knownSwitches.clear();
    const data = tryReadJson<VersionReply>(reply)?.data;
    if (!data || (Array.isArray(data) && !data.length)) {
      this.log('获取agentConfig失败', reply);
      if (retries > 0) {
        this.log('再次请求 agentConfig');
        this.askVersion(retries - 1);
      } else Account.Ins.reach(LoginStageType.LoadAgentConfigFaild);
      return;
    }
    this.log('agentremo', data);
    try {
      readSwitches(data.checkConfig, this.checkConfig);
    } catch (error) {
      this.logError('checkConfig解析失败', error);
    }
    if (data.JSVer) this.resourceVer = data.JSVer;
    if (data.configVer && String(data.configVer) !== '-1') this.configVer = String(data.configVer);
    this.setHosts(data);
    this.loadAgentSucc = true;
    if (this.getSwitch(PerformType.DebugOpen)) this.publishForDebug();
    if (this.resourceVer && this.startHotUpdate(this.resourceVer)) return;
    Account.Ins.dispatchEvent(AgentEventType.AgentConfigAllLoadDone, data);
  }

  private setHosts(data: Pick<VersionData, 'http_server' | 'http_server_shenhe' | 'res_host'>): void {
    const review = this.getSwitch(PerformType.isShenhe);
    for (const type of GAME_SERVICES)
      this.allHost[type] = review ? data.http_server_shenhe : data.http_server;
    this.allHost[HostType.Resource] = data.res_host;
  }
}
