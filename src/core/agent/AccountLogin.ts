import { PerformType } from '#core/constant/ClientEnum';
import { GameHttp, GameHttpMethodType } from '#core/http/GameHttp';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { type HttpParams, httpParams } from '#extension/http/HttpMgr';
import { SocketStatusType } from '#extension/socket/SocketEventType';
import { Attempts } from '#runtime/Attempts';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';
import type { Account } from './Account';
import { AgentConfig } from './AgentConfig';
import { AgentEventType } from './AgentEventType';
import { HostType } from './HostType';
import { LoginStageType } from './LoginStageType';
import type { ServerChoice } from './ServerChoice';
import type { ServerRecord } from './servers';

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

/** Registers accounts, and logs them in at the account service. */
export class AccountLogin {
  private readonly registrations = new Attempts();

  constructor(
    private readonly account: Account,
    private readonly servers: ServerChoice,
  ) {}

  register(name: string, password: string): void {
    const params = httpParams({
      action: 'register',
      password,
      username: name,
      serVer: this.account.serVer,
      ...this.client,
      time: String(clock.now()),
    });
    this.registrations.begin();
    const onReply = this.registrations.bind((_error?: Error, text?: string) => {
      const { success, msg = '' } = tryReadJson<LoginReply>(text) ?? {};
      // A reply without a code is a failure.
      if (success !== undefined && success <= 0) this.onRegistered(name, password);
      else this.account.dispatchEvent(AgentEventType.RegisterFaild, name, msg);
    });
    GameHttp.send(HostType.Register, params, onReply);
  }

  /** Ignores the reply to a running registration, as the player may have chosen another account. */
  endRegistration(): void {
    this.registrations.begin();
  }

  login(name: string): void {
    const lowest = Number(SDKMgr.Ins.getPerformConfig(PerformType.PackageVerLimit, 0));
    if (lowest && Number(AgentConfig.Ins.packageVer) < lowest) {
      SDKMgr.Ins.onVersionUpdate();
      return;
    }
    // If this login fails, choosing a server must not lead back to the account that the player has left.
    if (name !== this.account.account) this.account.account = '';
    SDKMgr.Ins.nodeRecord(ReportType.RequirePhpLogin);
    this.tryLogin(name, RETRIES);
  }

  private onRegistered(name: string, password: string): void {
    const { account } = this;
    account.chosen = undefined;
    SettingModule.Ins.setPassword(name, password);
    SettingModule.Ins.addAccountRecord(name);
    account.dispatchEvent(AgentEventType.RegisterSuccess, name);
  }

  private tryLogin(name: string, retries: number): void {
    const { account } = this;
    account.reach(LoginStageType.StartLogin);
    account.logins.begin();
    const onReply = account.logins.bind((error?: Error, text?: string) => {
      const reply = tryReadJson<LoginReply>(text);
      account.log('登录回调', reply?.success, reply?.msg);
      if (reply?.success === 0) this.onLoggedIn(name, reply);
      else if (retries > 0) {
        account.log('登录php失败，再次请求登录');
        this.tryLogin(name, retries - 1);
      } else {
        account.reach(LoginStageType.DoLoginFail);
        const message = error ? i18n('php登录失败') : (reply?.msg ?? '');
        account.dispatchEvent(AgentEventType.LoginPhpFaild, message, name, !error);
        SDKMgr.Ins.nodeRecord(ReportType.PhpLoginFail);
      }
    });
    GameHttp.send(HostType.Login, this.loginParams(name), onReply);
  }

  private loginParams(name: string): HttpParams {
    const { account } = this;
    const config = AgentConfig.Ins;
    const { cch_id, app_id } = account;
    const skipSdk = config.agent?.skipSdk;
    const params = httpParams({
      action: 'login',
      username: name,
      password: account.sdkToken ? name : SettingModule.Ins.getPassword(name),
      game_uin: name,
      token: account.sdkToken,
      ...(cch_id && { cch_id }),
      ...(app_id && { app_id }),
      ...(config.PtId && { pt_id: config.PtId }),
      channelType: String(config.loginChannelType || account.channelType),
      ...this.client,
      ext: JSON.stringify(account.loginExtData),
      ...(skipSdk && { skipSdk }),
    });
    return params.add('sign', GameHttp.calSign(params, GameHttpMethodType.Get));
  }

  private onLoggedIn(name: string, reply: LoginReply): void {
    const { account } = this;
    account.loginStatus = SocketStatusType.PHP_LOGIN_SUCCESS;
    account.account = reply.game_uin ? String(reply.game_uin) : name;
    account.tokenFromPhp = String(reply.token ?? '');
    account.session_key = String(reply.session_key ?? '');
    SettingModule.Ins.addAccountRecord(account.account);
    this.servers.selectForLogin(reply.svrListT ?? []);
    account.reach(LoginStageType.DoLoginSucc);
    account.dispatchEvent(AgentEventType.LoginPhpSuccess, account.account);
  }

  /** The parameters that identify the client. */
  private get client() {
    const { osCode, platform, subPlatform } = this.account;
    return { os_code: osCode, platform, subPlatform };
  }
}
