export enum LoginMgrEventType {
  /** [stage], at every assignment. */
  StageChanged = 1,
  /** The account is logged in, and the question of its server is settled. */
  GetServerListSucceed = 2,
  LoginGameServerSucceed = 3,
  /** [common information]: the game can be built. */
  GetUserInfoSucceed = 4,
  StartGame = 5,
  /** Sent by the view that stands in place of the login, to go on to it. */
  EnterMainGame = 6,
  Maintained = 7,
  unselectedServer = 8,
  AgreeProtocol = 9,
  ClickedTheLoginView = 10,
}
