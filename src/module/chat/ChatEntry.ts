import type { SChatMsg_Chat_S2C } from '#proxy/proto/ChatProto';

/** A message of a channel with its rich text, which is computed once. */
export interface ChatEntry {
  readonly info: SChatMsg_Chat_S2C;
  readonly textFlow: string;
  /** `ChatItemType` of the cell that shows the message; 0 until a list has shown it. */
  type: number;
}

/** Server time at which the message was sent, in seconds. */
export const dtOf = ({ info }: ChatEntry): number => info.sendDt;
