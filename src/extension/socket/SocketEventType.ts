export enum SocketEventType {
  Connected = 1,
  ConnectFail = 2,
  /** The server closed the connection. */
  Close = 3,
  /** [title, detail] for the error report. */
  ErrorMsg = 4,
  /** [argument list of the request]: no reply came in time. */
  MsgTimeout = 5,
}

/** Steps of the login, in ascending order. */
export enum SocketStatusType {
  Error = -1,
  Init = 0,
  SDK_LOGIN_SUCCESS = 1,
  PHP_LOGIN_SUCCESS = 10,
  LOGIN_LOGIN_SUCCESS = 150,
  GAME_LOGIN_SUCCESS = 201,
  ENTER_MAIN_DONE = 500,
}
