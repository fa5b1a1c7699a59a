import * as BattleDefProto from '#proxy/proto/BattleDefProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The records inside of battles. They are never sent alone. */
export class BattleDefProxy extends proxyOf(BattleDefProto) {
  static get Ins(): BattleDefProxy {
    return single(BattleDefProxy);
  }
}
