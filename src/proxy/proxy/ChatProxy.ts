import * as ChatProto from '#proxy/proto/ChatProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** What players and the system say in the channels. */
export class ChatProxy extends proxyOf(ChatProto) {
  static get Ins(): ChatProxy {
    return single(ChatProxy);
  }
}
