import { message, optional, repeated } from '#runtime/codec/wire/message';
import { BaseInfo_GameDef_S2C } from './GameDefProto';

export * from './chat/kinds';

const done = { err: optional(1, 'int64') };

const partners = { err: optional(1, 'int64'), chatList: repeated(2, () => ChatListInfo_Chat_S2C) };

export class SChatMsg_Chat_S2C extends message({
  msgId: optional(1, 'uint64'),
  /** `EChatChannelType_Chat_Enum` */
  channelType: optional(2, 'uint32'),
  /** Server time in seconds. */
  sendDt: optional(3, 'uint64'),
  /** Replaces the announcement's own text, if it isn't empty. */
  content: optional(4, 'string'),
  /** Absent in messages from the system. */
  fromPlayer: optional(5, () => BaseInfo_GameDef_S2C),
  toPlayer: optional(6, () => BaseInfo_GameDef_S2C),
  /** `ChatMsgSourceType_Chat_Enum` */
  sourceType: optional(7, 'uint32'),
  /** The announcement; 0: the text was written by a player. */
  broadcastId: optional(8, 'uint32'),
  /** JSON: a list of values for each "%s" of the announcement. */
  params: optional(9, 'string'),
  teamId: optional(10, 'uint64'),
  /** `MODULE_Common_Enum` */
  moduleId: optional(11, 'uint32'),
}) {}

/** A player with whom there is a private chat. */
export class ChatListInfo_Chat_S2C extends message({
  playerId: optional(1, 'uint64'),
  /** Time of the last message between them, in server seconds. */
  dt: optional(2, 'uint64'),
}) {}

export class GetChatList_Chat_C2S extends message({
  /** The oldest message that the client has, to get those before it; 0: the latest messages. */
  msgId: optional(1, 'uint64'),
  channelType: optional(2, 'uint32'),
  moduleId: optional(3, 'uint32'),
  teamId: optional(4, 'uint64'),
}) {}

export class GetChatListR_Chat_S2C extends message({
  err: optional(1, 'int64'),
  messageList: repeated(2, () => SChatMsg_Chat_S2C),
  chatList: repeated(3, () => ChatListInfo_Chat_S2C),
  unReadMaxMsgId: optional(4, 'uint64'),
}) {}

/** The server sends the message back to its sender, too. */
export class SendMessage_Chat_C2S extends message({
  channelType: optional(1, 'uint32'),
  /** Recipient of a private message. */
  playerId: optional(2, 'uint64'),
  content: optional(3, 'string'),
  /** `EChatSendCheckType_Chat_Enum` */
  checkType: optional(4, 'uint32'),
  params: optional(5, 'string'),
  teamId: optional(6, 'uint64'),
  moduleId: optional(7, 'uint32'),
}) {}

export class SendMessageR_Chat_S2C extends message(done) {}

export class NewMessageP_Chat_S2C extends message({ message: optional(1, () => SChatMsg_Chat_S2C) }) {}

export class BroadcastP_Chat_S2C extends message({
  /** Server time in seconds. */
  beginTime: optional(1, 'uint64'),
  content: optional(2, 'string'),
}) {}

/** Marks all messages up to this one as read. */
export class ReadMsg_Chat_C2S extends message({
  playerId: optional(1, 'uint64'),
  chatPlayerId: optional(2, 'uint64'),
  msgId: optional(3, 'uint64'),
  channelType: optional(4, 'uint32'),
}) {}

export class ReadMsgR_Chat_S2C extends message(done) {}

export class AddChatList_Chat_C2S extends message({ tPlayerId: optional(1, 'uint64') }) {}

export class AddChatListR_Chat_S2C extends message(partners) {}

export class RemoveChatList_Chat_C2S extends message({ tPlayerId: optional(1, 'uint64') }) {}

export class RemoveChatListR_Chat_S2C extends message(partners) {}

export class DeleteChatMsgP_Chat_S2C extends message({ msgIds: repeated(1, 'uint64') }) {}

/** Asks for the players whose messages the server holds back. */
export class GetServerBlackList_Chat_C2S extends message({}) {}

export class GetServerBlackListR_Chat_S2C extends message({
  err: optional(1, 'int64'),
  playerIdList: repeated(2, 'uint64'),
}) {}

export class ServerBlackListP_Chat_S2C extends message({ playerIdList: repeated(1, 'uint64') }) {}

export class ChatTeamInfoP_Chat_S2C extends message({
  /** `ChatTeamState_Chat_Enum` */
  state: optional(1, 'uint32'),
  /** `ChatTeamModule_Chat_Enum` */
  moduleId: optional(2, 'uint32'),
  teamId: optional(3, 'uint64'),
}) {}
