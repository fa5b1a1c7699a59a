import type { SocketStatusType } from '#extension/socket/SocketEventType';
import type { LoginStageType } from './LoginStageType';
import type { ServerRecord } from './servers';

export enum AgentEventType {
  /** The channel configuration is complete. */
  AgentConfigAllLoadDone = 0,
  RegisterSuccess = 1,
  RegisterFaild = 2,
  LoginPhpSuccess = 3,
  LoginPhpFaild = 4,
  LoginLoginSuccess = 5,
  LoginLoginError = 6,
  LoginGameSuccess = 7,
  LoginGameError = 8,
  GetServerListFaild = 9,
  GetAllServerListSuccess = 10,
  SelectServerChanged = 11,
  GetLastLoginAccountInfoSuccess = 12,
  /** The login has reached a stage, or has failed there. */
  StageReached = 13,
}

/** Why a login server has refused the login. */
export interface LoginRefusal {
  errorCode?: number;
  errorMsg?: string;
}

export interface AgentEvents {
  [AgentEventType.AgentConfigAllLoadDone]: [versions?: object];
  [AgentEventType.RegisterSuccess]: [account: string];
  [AgentEventType.RegisterFaild]: [account: string, message: string];
  [AgentEventType.LoginPhpSuccess]: [account: string];
  [AgentEventType.LoginPhpFaild]: [message: string, account: string, isRefused: boolean];
  [AgentEventType.LoginLoginSuccess]: [status?: SocketStatusType];
  [AgentEventType.LoginLoginError]: [why?: LoginRefusal];
  [AgentEventType.LoginGameSuccess]: [status?: SocketStatusType];
  [AgentEventType.LoginGameError]: [why?: LoginRefusal];
  [AgentEventType.GetServerListFaild]: [];
  [AgentEventType.GetAllServerListSuccess]: [];
  [AgentEventType.SelectServerChanged]: [server: ServerRecord | undefined];
  [AgentEventType.GetLastLoginAccountInfoSuccess]: [recent: readonly ServerRecord[]];
  [AgentEventType.StageReached]: [stage: LoginStageType];
}
