import * as SummonerDermaProto from '#proxy/proto/SummonerDermaProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The looks of the player's own fighter. */
export class SummonerDermaProxy extends proxyOf(SummonerDermaProto) {
  static get Ins(): SummonerDermaProxy {
    return single(SummonerDermaProxy);
  }
}
