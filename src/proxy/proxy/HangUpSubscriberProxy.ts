import { single } from '#framework/runtime/single';
import * as HangUpSubscriberProto from '#proxy/proto/HangUpSubscriberProto';
import { proxyOf } from './BaseProxy';

/** Messages that reach the player outside the game. */
export class HangUpSubscriberProxy extends proxyOf(HangUpSubscriberProto) {
  static get Ins(): HangUpSubscriberProxy {
    return single(HangUpSubscriberProxy);
  }
}
