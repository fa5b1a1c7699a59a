import { single } from '#framework/runtime/single';
import * as ReplacementProto from '#proxy/proto/ReplacementProto';
import { proxyOf } from './BaseProxy';

/** Exchanges chips. */
export class ReplacementProxy extends proxyOf(ReplacementProto) {
  static get Ins(): ReplacementProxy {
    return single(ReplacementProxy);
  }
}
