import { single } from '#framework/runtime/single';
import * as SeasonArenaProto from '#proxy/proto/SeasonArenaProto';
import { proxyOf } from './BaseProxy';

/** The arena of the player's own server. */
export class SeasonArenaProxy extends proxyOf(SeasonArenaProto) {
  static get Ins(): SeasonArenaProxy {
    return single(SeasonArenaProxy);
  }
}
