import * as DecomposeProto from '#proxy/proto/DecomposeProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Turns things back into materials. */
export class DecomposeProxy extends proxyOf(DecomposeProto) {
  static get Ins(): DecomposeProxy {
    return single(DecomposeProxy);
  }
}
