import { SocketStatusType } from '#extension/socket/SocketEventType';
import type { LoginGameR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import type { LoginR_Login_S2C } from '#proxy/proto/LoginProto';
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
  /** The class of the only instance. `AgentMgr` sets it while it loads. */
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
  /** Whether the account was registered since the last login. */
  isNewAccount = false;
  /** Whether the login server has just created the role. */
  newRole = false;
  /** All servers, and the recommended ones among them. */
  allServerData: ServerGroup[] = [];
  recommendServer: ServerRecord[] = [];
  /** Replies of the login server and of the game server, and the server time of the first. */
  loginR: LoginR_Login_S2C | undefined;
  loginGameR: LoginGameR_LoginGame_S2C | undefined;
  loginTime = 0;
  /** The same without an event, for a new account: its login selects a server. */
  chosen: ServerRecord | undefined;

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

  /** Forgets the login server's reply, as the game returns to the login. */
  clear(): void {
    this.loginR = undefined;
  }
}
