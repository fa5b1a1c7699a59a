import { message, optional } from '#runtime/codec/wire/message';

/** The player agrees to be told outside the game when the idle earnings are full. */
export class Subscriber_HangUpSubscriber_C2S extends message({
  appId: optional(1, 'string'),
  /** The channel. */
  cchId: optional(2, 'string'),
  openId: optional(3, 'string'),
  /** Id of the text that the host will send. */
  templateId: optional(4, 'string'),
}) {}

export class SubscriberR_HangUpSubscriber_S2C extends message({ err: optional(1, 'uint32') }) {}
