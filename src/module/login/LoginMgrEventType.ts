import type { LoginStageType } from '#core/agent/LoginStageType';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';

export enum LoginMgrEventType {
  /** At every assignment. */
  StageChanged = 1,
  /** The account is logged in, and the question of its server is settled. */
  GetServerListSucceed = 2,
  LoginGameServerSucceed = 3,
  /** The game can be built. */
  GetUserInfoSucceed = 4,
  StartGame = 5,
  /** Sent by the view that stands in place of the login, to go on to it. */
  EnterMainGame = 6,
  Maintained = 7,
  unselectedServer = 8,
  AgreeProtocol = 9,
  ClickedTheLoginView = 10,
}

export interface LoginMgrEvents {
  [LoginMgrEventType.StageChanged]: [stage: LoginStageType];
  [LoginMgrEventType.GetServerListSucceed]: [];
  [LoginMgrEventType.LoginGameServerSucceed]: [];
  [LoginMgrEventType.GetUserInfoSucceed]: [info: GetLoginGameCommonInfoR_LoginGame_S2C];
  [LoginMgrEventType.StartGame]: [];
  [LoginMgrEventType.EnterMainGame]: [];
  [LoginMgrEventType.Maintained]: [];
  [LoginMgrEventType.unselectedServer]: [];
  [LoginMgrEventType.AgreeProtocol]: [];
  [LoginMgrEventType.ClickedTheLoginView]: [];
}
