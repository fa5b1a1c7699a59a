import { single } from '#framework/runtime/single';
import * as SummonerDermaProto from '#proxy/proto/SummonerDermaProto';
import { proxyOf } from './BaseProxy';

/** The looks of the player's own fighter. */
export class SummonerDermaProxy extends proxyOf(SummonerDermaProto) {
  static get Ins(): SummonerDermaProxy {
    return single(SummonerDermaProxy);
  }
}
