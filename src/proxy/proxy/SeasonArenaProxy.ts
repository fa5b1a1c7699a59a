import * as SeasonArenaProto from '#proxy/proto/SeasonArenaProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The arena of the player's own server. */
export class SeasonArenaProxy extends proxyOf(SeasonArenaProto, {
  // Other opponents cost nothing, and the client loads them with the player's record.
  repeatable: ['RefreshR'],
}) {
  static get Ins(): SeasonArenaProxy {
    return single(SeasonArenaProxy);
  }
}
