import { SocketStatusType } from '#extension/socket/SocketEventType';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import type { LoginGameR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import type { LoginR_Login_S2C } from '#proxy/proto/LoginProto';
import { Attempts } from '#runtime/Attempts';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { type AgentEvents, AgentEventType } from './AgentEventType';
import type { LoginStageType } from './LoginStageType';
import { proofs } from './proofs';
import type { ServerGroup, ServerRecord } from './servers';

/**
 * The record of the player's account: who plays, on which server, with which ids and keys. Any file may read it and hear
 * its events. `AgentMgr` is the same object, with the functions that log in.
 */
export class Account extends Listener<AgentEvents> {
  /** The class of the only instance. `AgentMgr` puts itself here while it loads. */
  static type: new () => Account = Account;

  static get Ins(): Account {
    return single(Account.type);
  }

  readonly serVer = '100';
  /** Name of the account. A restart of the game keeps it. */
  account = '';
  platform = '';
  subPlatform = '';
  osCode = '';
  /** Last part of the key that signs HTTP requests. */
  project = '';
  /** Token and ids that the host's platform has given to the account. Empty without such a platform. */
  sdkToken = '';
  cch_id = '';
  app_id = '';
  package_id = '';
  loginExtData: Record<string, unknown> = {};
  /** Token of the account service, for the login server. */
  tokenFromPhp = '';
  session_key = '';
  loginStatus = SocketStatusType.Init;
  /** The logins at the account service. A reply to an earlier one is ignored: the player may have left its account. */
  readonly logins = new Attempts();
  /** Whether the login server has just created the role. */
  newRole = false;
  /** Servers that the account played on, the last one first. */
  recentServers: ServerRecord[] = [];
  /** All servers, and the recommended ones among them. */
  allServerData: ServerGroup[] = [];
  recommendServer: ServerRecord[] = [];
  /** The selected server. Only a registration sets it here, without an event, as the login that follows selects another. */
  chosen: ServerRecord | undefined;
  /** Reply of the login server. */
  loginR: LoginR_Login_S2C | undefined;
  /** Server time of that reply in seconds. */
  loginTime = 0;
  /** Reply of the game server. */
  loginGameR: LoginGameR_LoginGame_S2C | undefined;

  /** 1 on a mini-game host, 2 in a native app on a phone, 3 elsewhere. */
  get channelType(): number {
    if (DeviceUtils.IsXyx) return 1;
    return DeviceUtils.IsMobile ? 2 : 3;
  }

  get loginKey(): string {
    return proofs.signKey + this.project;
  }

  get selectServer(): ServerRecord | undefined {
    return this.chosen;
  }
  set selectServer(server: ServerRecord | undefined) {
    this.chosen = server;
    this.dispatchEvent(AgentEventType.SelectServerChanged, server);
  }

  get serverName(): string {
    return this.chosen?.s_name ?? '';
  }

  /** Tells the login which stage it has reached. */
  reach(stage: LoginStageType): void {
    this.dispatchEvent(AgentEventType.StageReached, stage);
  }

  cleanRecentServerData(): void {
    this.recentServers.length = 0;
  }

  /** Forgets the login server's reply, and ignores one to a running login, as the game returns to the login. */
  clear(): void {
    this.loginR = undefined;
    this.logins.begin();
  }
}
