import { proxyOf } from '#proxy/proxy/BaseProxy';
import { single } from '#runtime/single';
import * as HeroChallengeProto from '../proto/HeroChallengeProto';

/** Fights with neighbours. */
export class HeroChallengeProxy extends proxyOf(HeroChallengeProto) {
  static get Ins(): HeroChallengeProxy {
    return single(HeroChallengeProxy);
  }
}
