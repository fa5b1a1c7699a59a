import { above } from '#core/above';
import { PerformType } from '#core/constant/ClientEnum';
import { LanguageType } from '#core/constant/LanguageType';
import { HttpMgr, type HttpParams } from '#extension/http/HttpMgr';
import { Dictionary } from '#runtime/Dictionary';
import { Listener } from '#runtime/Listener';
import { LogMgr } from '#runtime/LogMgr';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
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
  private retries = RETRIES;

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

  /** Called at each start of the login, once the host's SDK is ready. */
  init(): void {
    this.loadAgentSucc = false;
    this.readHost();
    if (!this.host) {
      this.log('没有外部agent');
      return;
    }
    this.log('请求版本号', this.allHost[HostType.Center], this.AGENT_CODE, this.packageVer);
    this.retries = RETRIES;
    const { remoAgent } = hostPage;
    // Removed before it is read, so that a damaged reply can't break the next start, too.
    hostPage.remoAgent = undefined;
    if (remoAgent) this.onVersion(remoAgent);
    else this.askVersion();
  }

  /** Follows a login link, if the build allows them, and if all hosts that it names are on the build's list. */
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
    const client = above.client();
    client.platform = link.agentCode;
    if (link.project) client.project = link.project;
    this.PtId = link.PtId;
    if (this.host) this.host.skipSdk = 1;
    if (above.switches.get(PerformType.LogOpen, 0) !== 1) LogMgr.enabled = false;
    this.chooseSecurity();
    client.login(link.account);
    return true;
  }

  /** Asks the channel for its version. If it has changed, the player is asked to update. */
  checkJsVer(): void {
    const params = new Dictionary<string, string | number>().add('action', 'get_versionInfoApi');
    above.ask(HostType.Center, this.addVersion(params), (_error, text) => {
      const version = tryReadJson<VersionReply>(text)?.data?.JSVer;
      if (version && version !== this.resourceVer) above.tellOutdated();
    });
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

  private askVersion(): void {
    const address = (this.allHost[HostType.Center] ?? '').replace('game_api', 'get_versionInfoApi');
    HttpMgr.Ins.get(address, (_error, text) => this.onVersion(text), this.addVersion(new Dictionary()));
  }

  /** Adds the channel and the installed version of the scripts. */
  private addVersion(params: HttpParams): HttpParams {
    return params
      .add('platform', this.getAgentCode)
      .add('code', this.jsVer || '0')
      .add('pt_id', this.PtId || '0');
  }

  private onVersion(reply: string | VersionReply | undefined): void {
    above.switches.forget();
    const data = tryReadJson<VersionReply>(reply)?.data;
    if (!data || (Array.isArray(data) && !data.length)) {
      this.log('获取agentConfig失败', reply);
      if (this.retries > 0) {
        this.retries--;
        this.log('再次请求 agentConfig');
        this.askVersion();
      } else above.login.tell(LoginStageType.LoadAgentConfigFaild);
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
    if (above.switches.get(PerformType.DebugOpen, 0)) this.publishForDebug();
    if (this.resourceVer && this.startHotUpdate(this.resourceVer)) return;
    above.client().dispatchEvent(AgentEventType.AgentConfigAllLoadDone, data);
  }

  private setHosts(data: Pick<VersionData, 'http_server' | 'http_server_shenhe' | 'res_host'>): void {
    const review = above.switches.get(PerformType.isShenhe, 0);
    for (const type of GAME_SERVICES)
      this.allHost[type] = review ? data.http_server_shenhe : data.http_server;
    this.allHost[HostType.Resource] = data.res_host;
  }
}
