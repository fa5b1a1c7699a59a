import { single } from '#framework/runtime/single';
import * as DecomposeProto from '#proxy/proto/DecomposeProto';
import { proxyOf } from './BaseProxy';

/** Turns things back into materials. */
export class DecomposeProxy extends proxyOf(DecomposeProto) {
  static get Ins(): DecomposeProxy {
    return single(DecomposeProxy);
  }
}
