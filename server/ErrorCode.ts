/** Why the server refuses a request. The client looks the text up in its error table, and handles some codes itself. */
export enum ErrorCode {
  Broken = 10001,
  BadRequest = 10002,
  BadSignature = 10003,
  Busy = 10004,
  NotLoggedIn = 10005,
  /** The player lacks the items or the money for an action. The client then fetches its items anew. */
  NotEnough = 10006,
  BadToken = 10007,
  NameTaken = 10008,
  ForbiddenWords = 10009,
  /** The receiver has blocked letters from this player. */
  Blocked = 10010,
  GuildFull = 10011,
  /** The player's power is below what the guild asks of new members. */
  TooWeak = 10012,
  /** The player has left another guild too recently. */
  LeftLately = 10013,
  /** The player's position in the guild doesn't allow the action. */
  NoRight = 10014,
  /** The activity has ended or hasn't started. */
  NotOpen = 10015,
  /** The guild has used up its flares for this round of the war. */
  NoFlares = 10016,
  /** The chosen opponent isn't offered any more: the arena has drawn others since the client's list. */
  OpponentsChanged = 10017,
  /** A complete fishing order can't be exchanged. Auto fishing may have completed it a moment ago. */
  OrderComplete = 10018,
  /** Too little stamina for an action with cans or pets. */
  NoStamina = 10020,
  /** One of the two players has reached the maximum number of friends. */
  FriendsFull = 10021,
  /** Another player has taken the can first. */
  CanGone = 10022,
  /** The day's tries for an action, such as catching a pet, are used up. */
  NoTriesToday = 10023,
  /** The pet has been freed, or caught by another player. */
  PetGone = 10024,
  /** The can is ready, and belongs to its holder from now on. */
  CanReady = 10025,
  /** The other player has blocked the applicant. */
  Unwanted = 10030,
  /** The two players are friends already, as when a shared link is tapped again. */
  AlreadyFriends = 10031,
  /** The player has a guild. An application may have been accepted a moment ago. */
  HasGuild = 10032,
  /** Another member has beaten the guild's boss since the client showed it. */
  BossBeaten = 10033,
  /** The player has no guild. An officer may have expelled them a moment ago. */
  NoGuild = 10034,
  /** The chosen guild, member or applicant is gone since the client showed the list. */
  NotListed = 10035,
  /** The player has bought all that a shop sells in this season, so a refresh would bring nothing. */
  SoldOut = 10036,
  /** Tells the client to leave the game. */
  LoggedInElsewhere = 10143,
  /** Sends the client to the newest server. */
  WrongServer = 10462,
  /** Tells the client to update. */
  OldClient = 11509,
  /** This zone of the guild war has no fights yet. */
  ZoneClosed = 11545,
}

/** Texts for the client's error table. */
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
  [ErrorCode.NoFlares]: '本轮照明火箭已用完',
  [ErrorCode.OpponentsChanged]: '对手已更换，请重新选择',
  [ErrorCode.OrderComplete]: '任务已完成无法刷新',
  [ErrorCode.NoStamina]: '体力不足',
  [ErrorCode.FriendsFull]: '好友数量已达上限',
  [ErrorCode.CanGone]: '该罐头已不见了！',
  [ErrorCode.CanReady]: '时间已到，不可抢夺',
  [ErrorCode.NoTriesToday]: '今日次数已用完',
  [ErrorCode.PetGone]: 'TA已经不在这儿打工了',
  [ErrorCode.Unwanted]: '对方拒绝了你的好友申请',
  [ErrorCode.AlreadyFriends]: '你们已经是好友了',
  [ErrorCode.HasGuild]: '您已经加入联盟',
  [ErrorCode.BossBeaten]: '联盟成员刚刚击倒了该BOSS',
  [ErrorCode.NoGuild]: '您尚未加入联盟',
  [ErrorCode.NotListed]: '已经不在列表中了',
  [ErrorCode.SoldOut]: '本赛季没有其它商品了',
  [ErrorCode.LoggedInElsewhere]: '该账号已在其他地方登录',
  [ErrorCode.WrongServer]: '该区服不存在',
  [ErrorCode.OldClient]: '客户端版本过低，请更新',
  [ErrorCode.ZoneClosed]: '该赛区尚未开启',
};

/** Thrown by a handler that refuses a request, before it has changed anything. */
export class Refusal extends Error {
  constructor(readonly code: ErrorCode) {
    super(errorTexts[code]);
  }
}

/** Throws a refusal unless the condition holds. */
export function demand(condition: unknown, code = ErrorCode.BadRequest): asserts condition {
  if (!condition) throw new Refusal(code);
}
