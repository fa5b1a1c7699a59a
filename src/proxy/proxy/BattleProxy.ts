import * as BattleProto from '#proxy/proto/BattleProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Battles sent by the server, friendly fights and replays. */
export class BattleProxy extends proxyOf(BattleProto) {
  static get Ins(): BattleProxy {
    return single(BattleProxy);
  }
}
