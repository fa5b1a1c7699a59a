import { single } from '#framework/runtime/single';
import * as CanyonProto from '#proxy/proto/CanyonProto';
import { proxyOf } from './BaseProxy';

/** The guard of the canyon. */
export class CanyonProxy extends proxyOf(CanyonProto) {
  static get Ins(): CanyonProxy {
    return single(CanyonProxy);
  }
}
