import * as ChampionProto from '#proxy/proto/ChampionProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The towers. */
export class ChampionProxy extends proxyOf(ChampionProto, {
  // Loads the player's record, although its name doesn't tell.
  repeatable: ['ChampionR'],
}) {
  static get Ins(): ChampionProxy {
    return single(ChampionProxy);
  }
}
