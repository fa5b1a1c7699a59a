import { single } from '#framework/runtime/single';
import * as BattleProto from '#proxy/proto/BattleProto';
import { proxyOf } from './BaseProxy';

/** The battles that the server sends, and fights and replays on demand. */
export class BattleProxy extends proxyOf(BattleProto) {
  static get Ins(): BattleProxy {
    return single(BattleProxy);
  }
}
