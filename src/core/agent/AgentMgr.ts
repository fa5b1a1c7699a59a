import { PerformType } from '#core/constant/ClientEnum';
import { GameHttp, GameHttpMethodType } from '#core/http/GameHttp';
import { GameMgr } from '#core/manager/GameMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents, type SdkLogin } from '#core/sdk/SDKMgrEvents';
import { SettingModule } from '#core/setting/SettingModule';
import { EncodeUtils } from '#core/utils/EncodeUtils';
import { HttpMgr, type HttpParams } from '#extension/http/HttpMgr';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { PopMgr } from '#framework/view/PopMgr';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { Hearing } from '#runtime/Hearing';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { tryReadJson } from '#runtime/tryReadJson';
import { Account } from './Account';
import { AgentConfig } from './AgentConfig';
import { AgentEventType } from './AgentEventType';
import type { CheckConfig } from './HostAgent';
import { HostType } from './HostType';
import { LoginStageType } from './LoginStageType';
import { ServerLogin } from './ServerLogin';
import {
  findServer,
  groupServers,
  MY_SERVERS,
  RECOMMENDED,
  ServerHealth,
  type ServerRecord,
} from './servers';

interface LoginReply {
  success?: number;
  msg?: string;
  game_uin?: string | number;
  /** Some services send numbers. */
  token?: string | number;
  session_key?: string | number;
  svrListT?: ServerRecord[];
}

const RETRIES = 3;
/** Number of logins that try a chosen server until they return to the account's last one: it may be down. */
const SWITCH_LOGINS = 3;
/** Logout codes after which the client returns to its login. */
const LOGGED_OUT = new Set([8, 35]);

/** The player's account and server: login over HTTP, server lists, and the connection to the game server. */
export class AgentMgr extends Account {
  static override get Ins(): AgentMgr {
    return single(AgentMgr);
  }

  readonly chain = new ServerLogin(this);
  private readonly hearing = new Hearing(this);
  private recentServers: ServerRecord[] = [];
  private triedAccount = '';
  /** The host's last login. A restart of the game keeps it, as it keeps the account. */
  private sdkLogin: SdkLogin | undefined;
  /** Server that the player has chosen, which the account's next logins select until it has answered. */
  private switchedTo:
    | { readonly account: string; readonly server: ServerRecord; loginsLeft: number }
    | undefined;
  private retries = RETRIES;
  /**
   * Numbers of the last login and registration. Replies to earlier ones are ignored, also after a restart: the player may
   * have chosen another account.
   */
  private lastLogin = 0;
  private lastRegistration = 0;

  /** 1 on a mini-game host, 2 in a native app on a phone, 3 elsewhere. */
  get channelType(): number {
    if (DeviceUtils.IsXyx) return 1;
    return DeviceUtils.IsMobile ? 2 : 3;
  }

  /** Called at each start of the login. */
  init(): void {
    this.platform = AgentConfig.Ins.AGENT_CODE;
    this.subPlatform = AgentConfig.Ins.SubPlatform;
    this.osCode = String(SDKMgr.Ins.sdk.getOsCode() ?? '');
    this.project = AgentConfig.Ins.agent?.project ?? '';
    this.sdkToken = '';
    this.cch_id = '';
    this.app_id = '';
    this.package_id = '';
    this.hearing.hear(SDKMgr.Ins, SDKMgrEvents.LoginCB, this.onSdkLogin);
    this.hearing.hear(SDKMgr.Ins, SDKMgrEvents.LogoutCB, this.onSdkLogout);
    this.hearing.hear(SDKMgr.Ins, SDKMgrEvents.GuideComments, this.onRatingAsked);
  }

  /** Registers an account of the game itself, for hosts without accounts. */
  register(account: string, password = account): void {
    this.triedAccount = account;
    const params: HttpParams = new Dictionary<string, string | number>()
      .add('action', 'register')
      .add('password', password)
      .add('username', account)
      .add('serVer', this.serVer);
    this.addClient(params).add('time', String(clock.now()));
    const registration = ++this.lastRegistration;
    this.request(HostType.Register, params, (reply) => {
      if (registration !== this.lastRegistration) return;
      const { success, msg } = (reply ?? {}) as LoginReply;
      // 0 means success. A reply without a code is a failure.
      if (success === undefined || success > 0) {
        this.dispatchEvent(AgentEventType.RegisterFaild, account, msg ?? '');
        return;
      }
      this.chosen = undefined;
      this.isNewAccount = true;
      SettingModule.Ins.setPassword(account, password);
      SettingModule.Ins.addAccountRecord(account);
      this.dispatchEvent(AgentEventType.RegisterSuccess, account);
    });
  }

  /** Logs an account in over HTTP. If the package is too old for the channel, the player is asked to update. */
  login(account: string): void {
    const lowest = Number(SDKMgr.Ins.getPerformConfig(PerformType.PackageVerLimit, 0));
    if (lowest && Number(AgentConfig.Ins.packageVer) < lowest) {
      SDKMgr.Ins.onVersionUpdate();
      return;
    }
    SDKMgr.Ins.nodeRecord(ReportType.RequirePhpLogin);
    this.retries = RETRIES;
    this.tryLogin(account);
  }

  getServerList(): void {
    if (this.lacksAccount()) return;
    const params = new Dictionary<string, string | number>()
      .add('action', 'get_AllServerList')
      .add('username', this.account)
      .add('serVer', this.serVer);
    const login = this.lastLogin;
    GameHttp.get(HostType.GetServer, this.addClient(params), (_error, text) => {
      if (login !== this.lastLogin) return;
      const servers = tryReadJson(text);
      if (!Array.isArray(servers) || !servers.length) {
        this.dispatchEvent(AgentEventType.GetServerListFaild);
        return;
      }
      this.log('区服信息', servers.length);
      this.allServerData = groupServers(servers as ServerRecord[]);
      const listOf = (name: string) => this.allServerData.find((group) => group.name === name)?.list ?? [];
      this.recommendServer = listOf(RECOMMENDED);
      // Fallback: the last server that isn't under maintenance.
      const lastOpen = (servers as ServerRecord[]).findLast(
        ({ s_healthStatus }) => Number(s_healthStatus) !== ServerHealth.Maintained,
      );
      const best = this.recentServers[0] ?? listOf(MY_SERVERS)[0] ?? this.recommendServer[0];
      // The selection stays, as purchases and gift codes within the game go to the selected server.
      this.selectServer = findServer(servers, this.selectServer) ?? best ?? lastOpen ?? servers[0];
      this.dispatchEvent(AgentEventType.GetAllServerListSuccess);
    });
  }

  /** Asks for the servers that the account played on last. */
  getPlayerServer(): void {
    if (this.lacksAccount()) return;
    const params = new Dictionary<string, string | number>()
      .add('action', 'get_player_server')
      .add('username', this.account);
    const login = this.lastLogin;
    GameHttp.get(HostType.GetServer, params, (error, text) => {
      if (login !== this.lastLogin) return;
      const reply = tryReadJson(text) as LoginReply | undefined;
      if (error || !reply) {
        this.dispatchEvent(AgentEventType.GetServerListFaild);
        return;
      }
      this.recentServers = reply.svrListT ?? [];
      if (this.recentServers.length) this.selectServer = this.recentServers[0];
      this.dispatchEvent(AgentEventType.GetLastLoginAccountInfoSuccess, this.recentServers);
    });
  }

  /** Switches to the selected server: at once, or at the next login, after a restart. */
  swicthServer(atOnce = true): void {
    const server = this.chosen;
    SocketMgr.Ins.close();
    if (!server) return;
    const params = new Dictionary<string, string | number>()
      .add('action', 'set_switchServer')
      .add('username', this.account)
      .add('unitServer', String(server.s_id))
      .add('platform', this.platform);
    GameHttp.get(HostType.GetServer, params);
    if (server.pt_id) {
      AgentConfig.Ins.PtId = String(server.pt_id);
      if (AgentConfig.Ins.agent) AgentConfig.Ins.agent.PtId = AgentConfig.Ins.PtId;
    }
    SDKMgr.Ins.nodeRecord(ReportType.SelectServer);
    this.switchedTo = { account: this.account, server, loginsLeft: SWITCH_LOGINS };
    if (atOnce) this.connectLoginServer();
  }

  /** The account that was used last on this device, or an empty text. */
  getLastLoginAccount(): string {
    return SettingModule.Ins.lastAccount;
  }

  cleanRecentServerData(): void {
    this.recentServers.length = 0;
  }

  /** To be called when the chosen server has accepted the account, or doesn't want it. */
  endSwitch(): void {
    this.switchedTo = undefined;
  }

  connectLoginServer(): void {
    this.chain.connectLoginServer();
  }

  connectGameServer(): void {
    this.chain.connectGameServer();
  }

  /** Closes the connection without a reconnect, as when the account has logged in elsewhere. */
  manualClose(): void {
    this.chain.manualClose();
  }

  override clear(): void {
    super.clear();
    this.lastLogin++;
    this.lastRegistration++;
    this.chain.cancelRetry();
  }

  private tryLogin(account: string): void {
    this.reach(LoginStageType.StartLogin);
    this.triedAccount = account;
    const config = AgentConfig.Ins;
    const params: HttpParams = new Dictionary<string, string | number>()
      .add('action', 'login')
      .add('username', account)
      .add('password', this.sdkToken ? account : SettingModule.Ins.getPassword(account))
      .add('game_uin', account)
      .add('token', this.sdkToken);
    if (this.cch_id) params.add('cch_id', this.cch_id);
    if (this.app_id) params.add('app_id', this.app_id);
    if (config.PtId) params.add('pt_id', config.PtId);
    params.add('channelType', String(config.loginChannelType || this.channelType));
    this.addClient(params).add('ext', JSON.stringify(this.loginExtData));
    if (config.agent?.skipSdk) params.add('skipSdk', config.agent.skipSdk);
    params.add('sign', GameHttp.calSign(params, GameHttpMethodType.Get));
    const login = ++this.lastLogin;
    this.request(HostType.Login, params, (reply, failed) => {
      if (login === this.lastLogin) this.onLogin(reply as LoginReply | undefined, failed);
    });
  }

  private onLogin(reply: LoginReply | undefined, failed: boolean): void {
    this.log('登录回调', reply?.success, reply?.msg);
    if (reply?.success === 0) {
      this.loginStatus = SocketStatusType.PHP_LOGIN_SUCCESS;
      this.account = reply.game_uin ? String(reply.game_uin) : this.triedAccount;
      this.tokenFromPhp = String(reply.token ?? '');
      this.session_key = String(reply.session_key ?? '');
      SettingModule.Ins.addAccountRecord(this.account);
      this.recentServers = reply.svrListT ?? [];
      this.selectServer = this.serverForLogin();
      this.reach(LoginStageType.DoLoginSucc);
      this.dispatchEvent(AgentEventType.LoginPhpSuccess, this.account);
      return;
    }
    if (this.retries > 0) {
      this.retries--;
      this.log('登录php失败，再次请求登录');
      this.tryLogin(this.triedAccount);
      return;
    }
    this.reach(LoginStageType.DoLoginFail);
    const message = failed ? i18n('php登录失败') : (reply?.msg ?? '');
    this.dispatchEvent(AgentEventType.LoginPhpFaild, message, this.triedAccount, !failed);
    SDKMgr.Ins.nodeRecord(ReportType.PhpLoginFail);
  }

  /** The server that the player has chosen last, or else the account's last one. */
  private serverForLogin(): ServerRecord | undefined {
    const { switchedTo, recentServers } = this;
    // After a failed login, another account may follow, which would get a new role there.
    if (switchedTo?.account !== this.account || switchedTo.loginsLeft-- <= 0) {
      this.endSwitch();
      return recentServers[0];
    }
    // Its maintenance may have begun since the player has chosen it.
    return findServer(recentServers, switchedTo.server) ?? switchedTo.server;
  }

  /** Adds the fields that identify the client. */
  private addClient(params: HttpParams): HttpParams {
    return params
      .add('os_code', this.osCode)
      .add('platform', this.platform)
      .add('subPlatform', this.subPlatform);
  }

  /** Whether no account is logged in yet, which the player is told. */
  private lacksAccount(): boolean {
    if (this.account) return false;
    PopMgr.Ins.show(i18n('无法获取服务器列表，需要先登录'));
    return true;
  }

  /** Sends a request without the common fields that `GameHttp` adds. */
  private request(type: HostType, params: HttpParams, done: (reply: unknown, failed: boolean) => void): void {
    const host = AgentConfig.Ins.getHost(type);
    if (!host) {
      this.logError('host 不存在', type);
      done(undefined, true);
      return;
    }
    HttpMgr.Ins.get(host, (error, text) => done(tryReadJson(text), error !== undefined), params);
  }

  private onSdkLogin(login: SdkLogin): void {
    this.loginStatus = SocketStatusType.SDK_LOGIN_SUCCESS;
    this.account = String(login.s_uid);
    this.loginExtData = login.ext ?? {};
    this.log('sdk登陆成功', this.account);
    this.sdkLogin = login;
    this.takeSdkIds();
    this.login(this.account);
  }

  /**
   * Takes the token and the ids of the host's last login, and the settings of its sub-platform. Purchases need them, and
   * `init` has cleared them if the account stays logged in across a restart.
   */
  takeSdkIds(): void {
    if (!this.sdkLogin) return;
    // Hosts may also send null.
    this.sdkToken = this.sdkLogin.verify_token ?? '';
    this.cch_id = this.sdkLogin.cch_id ?? '';
    this.app_id = this.sdkLogin.app_id ?? '';
    this.package_id = this.sdkLogin.package_id ?? '';
    this.chooseSubPlatform();
  }

  /** Sets the sub-platform that the channel assigns to this client, and that sub-platform's own switches. */
  private chooseSubPlatform(): void {
    const platforms = readTable<string>(SDKMgr.Ins.getPerformConfig(PerformType.SubPlatformCchidMap, ''));
    const platform = platforms?.[this.cch_id];
    if (platform) {
      this.subPlatform = platform;
      this.log(`设置subPlatform成功，cchid 映射  ${this.cch_id}  ${platform}`);
    } else if (platforms) this.log(`未找到 cchid ${this.cch_id} 映射，忽略 subPlatform`);
    const switches = readTable<CheckConfig>(SDKMgr.Ins.getPerformConfig(PerformType.SubPlatformConfig, ''));
    const subSwitches = this.subPlatform ? switches?.[this.subPlatform] : undefined;
    if (subSwitches) {
      Object.assign(AgentConfig.Ins.checkConfig, subSwitches);
      this.log(`重置CheckConfig数据成功，cchid 映射 ${this.cch_id}，subCheckConfig数据 ===`, subSwitches);
    } else if (switches)
      this.log(`未找到 subPlatform ${this.subPlatform} CheckConfig数据，忽略 CheckConfig重置`);
  }

  private onSdkLogout({ code }: { code: number }): void {
    if (!LOGGED_OUT.has(code)) return;
    if (AgentConfig.Ins.clientType >= 4) this.account = '';
    GameMgr.Ins.restart();
  }

  private onRatingAsked(): void {
    SDKMgr.Ins.callNative({ method: 'scoreInApp' });
  }
}

/** A switch that holds a table as Base64 text; a damaged one counts as missing. */
function readTable<T>(text: unknown): Record<string, T> | undefined {
  if (typeof text !== 'string' || !text) return undefined;
  try {
    return readJson(EncodeUtils.decodeBase64(text)) as Record<string, T>;
  } catch {
    return undefined;
  }
}

Account.type = AgentMgr;
