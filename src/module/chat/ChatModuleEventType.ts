import type { GetChatList_Chat_C2S } from '#proxy/proto/ChatProto';
import type { ChatEntry } from './ChatEntry';

export enum ChatModuleEventType {
  /** A page of a channel's messages has arrived. */
  UpdateMessageList = 0,
  UpdateChatList = 1,
  NewMsg = 2,
  /** The player has removed a partner from the private talks. */
  RemovePrivateTalk = 3,
  SendMessageRResponse = 4,
  BroadcastPopComplete = 5,
  /** Announcements wait to be shown on the home screen. */
  ShowBroadcastMsg = 6,
  /** An emoji was chosen; the event carries its three digits. */
  SelectEmoji = 7,
}

export interface ChatEvents {
  [ChatModuleEventType.UpdateMessageList]: [request: GetChatList_Chat_C2S, entries: readonly ChatEntry[]];
  [ChatModuleEventType.UpdateChatList]: [];
  [ChatModuleEventType.NewMsg]: [entry: ChatEntry];
  [ChatModuleEventType.RemovePrivateTalk]: [];
  [ChatModuleEventType.SendMessageRResponse]: [];
  [ChatModuleEventType.BroadcastPopComplete]: [];
  [ChatModuleEventType.ShowBroadcastMsg]: [];
  [ChatModuleEventType.SelectEmoji]: [emojiNumber: string];
}
