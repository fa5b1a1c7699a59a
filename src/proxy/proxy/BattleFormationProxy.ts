import * as BattleFormationProto from '#proxy/proto/BattleFormationProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The numbered teams, and the features for which each of them fights. */
export class BattleFormationProxy extends proxyOf(BattleFormationProto) {
  static get Ins(): BattleFormationProxy {
    return single(BattleFormationProxy);
  }
}
