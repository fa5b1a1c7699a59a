import * as GameDefProto from '#proxy/proto/GameDefProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The records that all modules share. They are never sent alone. */
export class GameDefProxy extends proxyOf(GameDefProto) {
  static get Ins(): GameDefProxy {
    return single(GameDefProxy);
  }
}
