import { single } from '#framework/runtime/single';
import * as ChampionProto from '#proxy/proto/ChampionProto';
import { proxyOf } from './BaseProxy';

/** The towers. */
export class ChampionProxy extends proxyOf(ChampionProto) {
  static get Ins(): ChampionProxy {
    return single(ChampionProxy);
  }
}
