/** Why the server says no. The client finds the text in its table of error codes, and knows some by number. */
export enum ErrorCode {
  Broken = 10001,
  BadRequest = 10002,
  BadSignature = 10003,
  Busy = 10004,
  NotLoggedIn = 10005,
  /** Items, money or whatever else an action takes. The client asks for its items again. */
  NotEnough = 10006,
  BadToken = 10007,
  NameTaken = 10008,
  ForbiddenWords = 10009,
  /** The other player wants no letters from this one. */
  Blocked = 10010,
  GuildFull = 10011,
  /** For what the guild asks of newcomers. */
  TooWeak = 10012,
  /** He has left a guild a short time ago. */
  LeftLately = 10013,
  /** His position in the guild is too low for it. */
  NoRight = 10014,
  /** The activity is over, or hasn't begun. */
  NotOpen = 10015,
  /** For cans and pets. */
  NoStamina = 10020,
  /** One of the two has as many friends as he may have. */
  FriendsFull = 10021,
  /** Somebody was faster. */
  CanGone = 10022,
  /** The other one wants nothing to do with him. */
  Unwanted = 10030,
  /** Of catching, asking for help and the like. */
  NoTriesToday = 10023,
  /** He works for somebody else by now, or for nobody. */
  PetGone = 10024,
  /** Tells the client to leave the game. */
  LoggedInElsewhere = 10143,
  /** Sends the client to the newest server. */
  WrongServer = 10462,
  /** Tells the client to update. */
  OldClient = 11509,
  /** Nobody fights in this zone of the guild war yet. */
  ZoneClosed = 11545,
}

/** For the table of error codes. */
export const errorTexts: Record<ErrorCode, string> = {
  [ErrorCode.Broken]: '服务器开小差了，请稍后再试',
  [ErrorCode.BadRequest]: '请求有误',
  [ErrorCode.BadSignature]: '签名错误',
  [ErrorCode.Busy]: '服务器繁忙，请稍后再试',
  [ErrorCode.NotLoggedIn]: '请先登录',
  [ErrorCode.NotEnough]: '道具不足',
  [ErrorCode.BadToken]: '登录已过期，请重新登录',
  [ErrorCode.NameTaken]: '该名称已存在',
  [ErrorCode.ForbiddenWords]: '存在敏感词汇，修改失败',
  [ErrorCode.Blocked]: '对方拒收你的来信',
  [ErrorCode.GuildFull]: '人数已满',
  [ErrorCode.TooWeak]: '您的战力不符合需求',
  [ErrorCode.LeftLately]: '刚退出联盟，请稍后再加入其他联盟',
  [ErrorCode.NoRight]: '你无权限进行此操作',
  [ErrorCode.NotOpen]: '活动未开启',
  [ErrorCode.NoStamina]: '体力不足',
  [ErrorCode.FriendsFull]: '好友数量已达上限',
  [ErrorCode.CanGone]: '该罐头已不见了！',
  [ErrorCode.Unwanted]: '对方拒绝了你的好友申请',
  [ErrorCode.NoTriesToday]: '今日次数已用完',
  [ErrorCode.PetGone]: 'TA已经不在这儿打工了',
  [ErrorCode.LoggedInElsewhere]: '该账号已在其他地方登录',
  [ErrorCode.WrongServer]: '该区服不存在',
  [ErrorCode.OldClient]: '客户端版本过低，请更新',
  [ErrorCode.ZoneClosed]: '该赛区尚未开启',
};

/** Thrown by a handler that says no; it has changed nothing by then. */
export class Refusal extends Error {
  constructor(readonly code: ErrorCode) {
    super(errorTexts[code]);
  }
}

/** Says no unless this holds. */
export function demand(condition: unknown, code = ErrorCode.BadRequest): asserts condition {
  if (!condition) throw new Refusal(code);
}
