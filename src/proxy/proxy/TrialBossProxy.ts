import { single } from '#framework/runtime/single';
import * as TrialBossProto from '#proxy/proto/TrialBossProto';
import { proxyOf } from './BaseProxy';

/** The field boss. */
export class TrialBossProxy extends proxyOf(TrialBossProto) {
  static get Ins(): TrialBossProxy {
    return single(TrialBossProxy);
  }
}
