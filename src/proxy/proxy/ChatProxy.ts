import { single } from '#framework/runtime/single';
import * as ChatProto from '#proxy/proto/ChatProto';
import { proxyOf } from './BaseProxy';

/** What players and the system say in the channels. */
export class ChatProxy extends proxyOf(ChatProto) {
  static get Ins(): ChatProxy {
    return single(ChatProxy);
  }
}
