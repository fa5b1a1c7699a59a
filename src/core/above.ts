import type { HttpCallback, HttpParams } from '#extension/http/HttpMgr';
import type { SocketStatusType } from '#extension/socket/SocketEventType';
import type { LoginGameR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import type { LoginR_Login_S2C } from '#proxy/proto/LoginProto';
import type { Listener } from '#runtime/Listener';
import type { AgentEvents } from './agent/AgentEventType';
import type { HostType } from './agent/HostType';
import type { LoginStageType } from './agent/LoginStageType';
import type { ServerRecord } from './agent/servers';
import type { PerformType } from './constant/ClientEnum';

/** The part of the account manager that lower files use. */
export interface Client
  extends Pick<Listener<AgentEvents>, 'addListener' | 'removeListener' | 'dispatchEvent'> {
  readonly serVer: string;
  readonly account: string;
  platform: string;
  project: string;
  readonly subPlatform: string;
  readonly osCode: string;
  readonly loginKey: string;
  readonly serverName: string;
  readonly selectServer: ServerRecord | undefined;
  readonly loginTime: number;
  readonly loginR: LoginR_Login_S2C | undefined;
  readonly loginGameR: LoginGameR_LoginGame_S2C | undefined;
  loginStatus: SocketStatusType;
  login(account: string): void;
  clear(): void;
}

/** The remote switches. */
export interface Switches {
  get<T>(type: PerformType, fallback: T): unknown;
  /** Clears the cached values, as new ones have arrived. */
  forget(): void;
}

/** The login's stages and its start. */
export interface Login {
  tell(stage: LoginStageType): void;
  start(): void;
  /** Whether the data tables are parsed. */
  hasTables(): boolean;
}

/** The accounts that this device remembers. */
export interface AccountBook {
  /** The one that was used last, or the empty text. */
  last(): string;
  remember(account: string, password?: string): void;
  passwordOf(account: string): string;
}

/** Functions that files of `core` need, but can't import from higher ones. Those set them here while they load. */
export const above = {
  client: (): Client => {
    throw new Error('The account manager is not loaded');
  },
  switches: { get: (_type, fallback) => fallback, forget() {} } as Switches,
  /** A signed request to the directory service. */
  ask: (_type: HostType, _params: HttpParams, _callback?: HttpCallback): void => {},
  /** Refreshes the stores after a reconnect. */
  refreshStores: (): void => {},
  /** Asks the player to update, as the channel has another version now. */
  tellOutdated: (): void => {},
  login: { tell() {}, start() {}, hasTables: () => false } as Login,
  accounts: { last: () => '', remember() {}, passwordOf: (account) => account } as AccountBook,
};
