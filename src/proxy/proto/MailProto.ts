import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientReward_GameDef_S2C } from './GameDefProto';

export * from './mail/EMailType';

export enum EMailStatus_Mail_Enum {
  EMailStatusUnread = 0,
  /** The attachments are claimed, too. */
  EMailStatusRead = 1,
}
export { EMailStatus_Mail_Enum as MailStatus };

/** The kind of value that is inserted into a mail's text. */
export enum EMailValueType_Mail_Enum {
  Zero = 0,
  EMailValueTypeText = 1,
  EMailValueTypeCode = 2,
  EMailValueTypeCommon = 3,
}
export { EMailValueType_Mail_Enum as MailValueType };

/** An empty uuid stands for the whole mailbox. */
const addressed = { uuid: optional(1, 'string') };

/** Players whose mail isn't accepted. */
const blocked = { err: optional(1, 'uint32'), blackList: repeated(2, 'uint64') };

export class MailInfo_Mail_S2C extends message({
  uuid: optional(1, 'string'),
  /** `EMailType_Mail_Enum` */
  key: optional(2, 'uint32'),
  /** `EMailStatus_Mail_Enum` */
  status: optional(3, 'uint32'),
  /** Empty: the title of its type. In mail from a player: the sender's name. */
  theme: optional(4, 'string'),
  /** JSON: the pieces of the text, for types without a text in the tables. */
  content: optional(5, 'string'),
  /** JSON: the values between the pieces, each as `[EMailValueType_Mail_Enum, value]`. */
  propertys: optional(6, 'string'),
  /** JSON: a list of `[entity type, code, count]`, or "{}". */
  attachs: optional(7, 'string'),
  /** Server time in seconds. */
  sendTime: optional(8, 'uint64'),
  /** Server time in seconds; 0: never. */
  expireTime: optional(9, 'uint64'),
  /** JSON. From a player: `{fromPlayer, fromPlayerName}`. */
  ext: optional(10, 'string'),
}) {}

export class GetMailList_Mail_C2S extends message({}) {}

export class GetMailListR_Mail_S2C extends message({
  err: optional(1, 'uint32'),
  mailList: repeated(2, () => MailInfo_Mail_S2C),
}) {}

/** Also claims the mail's attachments. */
export class ReadMail_Mail_C2S extends message(addressed) {}

export class ReadMailR_Mail_S2C extends message({
  err: optional(1, 'uint32'),
  mailList: repeated(2, () => MailInfo_Mail_S2C),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}

/** The server decides which mails may be deleted. */
export class DelMail_Mail_C2S extends message(addressed) {}

export class DelMailR_Mail_S2C extends message({
  err: optional(1, 'uint32'),
  uuids: repeated(2, 'string'),
}) {}

export class NewMailP_Mail_S2C extends message({ mail: optional(1, () => MailInfo_Mail_S2C) }) {}

export class AutoDelMailP_Mail_S2C extends message({ uuids: repeated(1, 'string') }) {}

/** Writes to another player. */
export class AddPersonalMail_Mail_C2S extends message({
  playerId: optional(1, 'uint64'),
  /** JSON: a list that holds the text. */
  content: optional(2, 'string'),
}) {}

export class AddPersonalMailR_Mail_S2C extends message({ err: optional(1, 'uint32') }) {}

export class AutoModMailP_Mail_S2C extends message({ mailList: repeated(1, () => MailInfo_Mail_S2C) }) {}

export class GetMailBlackList_Mail_C2S extends message({}) {}

export class GetMailBlackListR_Mail_S2C extends message(blocked) {}

export class JoinMailBlackList_Mail_C2S extends message({ blackId: optional(1, 'uint64') }) {}

export class JoinMailBlackListR_Mail_S2C extends message(blocked) {}

export class TickOutMailBlackList_Mail_C2S extends message({ blackId: optional(1, 'uint64') }) {}

export class TickOutMailBlackListR_Mail_S2C extends message(blocked) {}
