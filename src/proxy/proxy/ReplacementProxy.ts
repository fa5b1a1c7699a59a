import * as ReplacementProto from '#proxy/proto/ReplacementProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Exchanges chips. */
export class ReplacementProxy extends proxyOf(ReplacementProto) {
  static get Ins(): ReplacementProxy {
    return single(ReplacementProxy);
  }
}
