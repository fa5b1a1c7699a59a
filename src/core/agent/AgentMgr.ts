import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents, type SdkLogin } from '#core/sdk/SDKMgrEvents';
import { SettingModule } from '#core/setting/SettingModule';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Hearing } from '#runtime/Hearing';
import { single } from '#runtime/single';
import { Account } from './Account';
import { AccountLogin } from './AccountLogin';
import { AgentConfig } from './AgentConfig';
import { HostIds } from './HostIds';
import { ServerChoice } from './ServerChoice';
import { ServerLogin } from './ServerLogin';

/** Logout codes after which the client returns to its login. */
const LOGGED_OUT = new Set([8, 35]);

/** Passes on what the game does with the account: to its login, the choice of its server, and the connection there. */
export class AgentMgr extends Account {
  static override get Ins(): AgentMgr {
    return single(AgentMgr);
  }

  private readonly hearing = new Hearing(this);
  private readonly hostIds = new HostIds(this);
  private readonly servers = new ServerChoice(this);
  private readonly accountLogin = new AccountLogin(this, this.servers);
  private readonly serverLogin = new ServerLogin(this, this.servers);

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
    this.accountLogin.register(account, password);
  }

  /** Logs an account in over HTTP. If the package is too old for the channel, the player is asked to update. */
  login(account: string): void {
    this.accountLogin.login(account);
  }

  /** The account that was used last on this device, or an empty text. */
  getLastLoginAccount(): string {
    return SettingModule.Ins.lastAccount;
  }

  /** Restores the ids of the host's last login, which purchases need: `init` has cleared them at a restart of the game. */
  takeSdkIds(): void {
    this.hostIds.restore();
  }

  /** Asks for all servers. */
  getServerList(): void {
    this.servers.loadAll();
  }

  /** Asks for the servers that the account played on last. */
  getPlayerServer(): void {
    this.servers.loadRecent();
  }

  /** Switches to the selected server: at once, or at the next login, after a restart. */
  swicthServer(atOnce = true): void {
    SocketMgr.Ins.close();
    if (!this.selectServer) return;
    this.servers.switchTo(this.selectServer);
    if (atOnce) this.connectLoginServer();
  }

  connectLoginServer(): void {
    this.serverLogin.connectLoginServer();
  }

  connectGameServer(): void {
    this.serverLogin.connectGameServer();
  }

  /** Closes the connection without a reconnect, as when the account has logged in elsewhere. */
  manualClose(): void {
    this.serverLogin.manualClose();
  }

  /** Ends a running login and registration, as the game returns to the login, maybe with another account. */
  override clear(): void {
    super.clear();
    this.accountLogin.endRegistration();
    this.serverLogin.cancelRetry();
  }

  private onSdkLogin(login: SdkLogin): void {
    this.hostIds.take(login);
    this.login(this.account);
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

Account.type = AgentMgr;
