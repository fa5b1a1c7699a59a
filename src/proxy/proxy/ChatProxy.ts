import * as ChatProto from '#proxy/proto/ChatProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Messages of players and the system in the chat channels. */
export class ChatProxy extends proxyOf(ChatProto) {
  static get Ins(): ChatProxy {
    return single(ChatProxy);
  }
}
