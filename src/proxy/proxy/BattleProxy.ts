import * as BattleProto from '#proxy/proto/BattleProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The battles that the server sends, and fights and replays on demand. */
export class BattleProxy extends proxyOf(BattleProto) {
  static get Ins(): BattleProxy {
    return single(BattleProxy);
  }
}
