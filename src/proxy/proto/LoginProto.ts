import { message, optional } from '#runtime/codec/wire/message';

/** Sent to the login server, once an account is logged in and a server is chosen. */
export class Login_Login_C2S extends message({
  username: optional(1, 'string'),
  osCode: optional(2, 'uint32'),
  platform: optional(3, 'string'),
  clientPasswd: optional(4, 'string'),
  /** Given by the account service. */
  token: optional(5, 'string'),
  codeVersion: optional(6, 'string'),
  deviceId: optional(7, 'string'),
  serverId: optional(8, 'uint32'),
  unitServerId: optional(9, 'string'),
  /** JSON */
  userAgent: optional(10, 'string'),
  subPlatform: optional(11, 'string'),
  recommendId: optional(12, 'uint32'),
  recommendPlatform: optional(13, 'string'),
  /** JSON: data from the host's own login. */
  ext: optional(14, 'string'),
}) {}

export class LoginR_Login_S2C extends message({
  err: optional(1, 'uint32'),
  /** The role was created by this login. */
  newRole: optional(2, 'bool'),
  role: optional(3, () => Role_Login_S2C),
}) {}

/** The account's role on the chosen server, and the address of its game server. */
export class Role_Login_S2C extends message({
  playerId: optional(1, 'int64'),
  name: optional(2, 'string'),
  /** Proves the role to the game server. */
  sessionkey: optional(3, 'string'),
  /** Host, port and path of the game server. */
  gameUrl: optional(4, 'string'),
  /** Address for secure connections. */
  sGameUrl: optional(5, 'string'),
  /** Server time in seconds. */
  createDt: optional(6, 'int64'),
}) {}
