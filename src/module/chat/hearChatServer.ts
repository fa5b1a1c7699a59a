import { GetChatList_Chat_C2S } from '#proxy/proto/ChatProto';
import { ChatProxy } from '#proxy/proxy/ChatProxy';
import { type ChatModule, ChatModuleEventType } from './ChatModule';

/** Stores what the server sends for the chat. */
export function hearChatServer(chat: ChatModule): void {
  const proxy = ChatProxy.Ins;
  proxy.listen('GetChatListR', (_, [{ messageList }, [request]]) => {
    if (request instanceof GetChatList_Chat_C2S) chat.SetMessageList(request, messageList);
  });
  proxy.listen('NewMessageP', (_, [{ message }]) => {
    if (message) chat.AddNewMsg(message);
  });
  proxy.listen('RemoveChatListR', (_, [, [playerId]]) => {
    chat.deletePrivateChatPlayer(Number(playerId));
    chat.dispatchEvent(ChatModuleEventType.RemovePrivateTalk);
  });
  proxy.listen('GetServerBlackListR', (_, [{ playerIdList }]) => {
    chat.m_serverBlackList = playerIdList;
  });
  proxy.listen('ServerBlackListP', (_, [{ playerIdList }]) => {
    chat.m_serverBlackList = playerIdList;
  });
}
