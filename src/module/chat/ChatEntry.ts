import type { SChatMsg_Chat_S2C } from '#proxy/proto/ChatProto';

/** One message of a channel, with its rich text, which is made once. */
export interface ChatEntry {
  readonly info: SChatMsg_Chat_S2C;
  readonly textFlow: string;
  /** The kind of cell that a list shows it in; 0 until one does. */
  type: number;
}

/** What stands in all lists: whatever has been asked of it changes only with its message. */
export const dtOf = ({ info }: ChatEntry): number => Number(info.sendDt) || 0;
