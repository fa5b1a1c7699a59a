import { single } from '#framework/runtime/single';
import * as BattleDefProto from '#proxy/proto/BattleDefProto';
import { proxyOf } from './BaseProxy';

/** The records inside of battles. Nothing is sent here. */
export class BattleDefProxy extends proxyOf(BattleDefProto) {
  static get Ins(): BattleDefProxy {
    return single(BattleDefProxy);
  }
}
