import { single } from '#framework/runtime/single';
import * as BattleFormationProto from '#proxy/proto/BattleFormationProto';
import { proxyOf } from './BaseProxy';

/** The numbered teams, and which team fights where. */
export class BattleFormationProxy extends proxyOf(BattleFormationProto) {
  static get Ins(): BattleFormationProxy {
    return single(BattleFormationProxy);
  }
}
