import type { LoginStageType } from '#core/agent/LoginStageType';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';

export enum LoginMgrEventType {
  /** Sent each time the stage is set, even to the same value. */
  StageChanged = 1,
  /** The account is logged in, and the look-up of its server is finished, with or without a result. */
  GetServerListSucceed = 2,
  LoginGameServerSucceed = 3,
  /** The player's data has arrived, so the game can start. */
  GetUserInfoSucceed = 4,
  StartGame = 5,
  /** Sent by a view that a channel shows in place of the login, to continue to the login. */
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
