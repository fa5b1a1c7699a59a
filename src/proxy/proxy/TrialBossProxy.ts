import * as TrialBossProto from '#proxy/proto/TrialBossProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The field boss. */
export class TrialBossProxy extends proxyOf(TrialBossProto) {
  static get Ins(): TrialBossProxy {
    return single(TrialBossProxy);
  }
}
