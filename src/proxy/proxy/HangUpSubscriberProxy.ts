import * as HangUpSubscriberProto from '#proxy/proto/HangUpSubscriberProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Messages that reach the player outside the game. */
export class HangUpSubscriberProxy extends proxyOf(HangUpSubscriberProto) {
  static get Ins(): HangUpSubscriberProxy {
    return single(HangUpSubscriberProxy);
  }
}
