export enum AgentEventType {
  /** [version data]: the channel configuration is complete. */
  AgentConfigAllLoadDone = 0,
  /** [account] */
  RegisterSuccess = 1,
  /** [account, message] */
  RegisterFaild = 2,
  /** [account] */
  LoginPhpSuccess = 3,
  /** [message, account] */
  LoginPhpFaild = 4,
  LoginLoginSuccess = 5,
  /** [{ errorCode } or { errorMsg }], or nothing */
  LoginLoginError = 6,
  LoginGameSuccess = 7,
  /** [{ errorCode }], or nothing */
  LoginGameError = 8,
  GetServerListFaild = 9,
  GetAllServerListSuccess = 10,
  /** [server] */
  SelectServerChanged = 11,
  /** [recent servers] */
  GetLastLoginAccountInfoSuccess = 12,
}
