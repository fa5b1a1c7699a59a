import * as CanyonProto from '#proxy/proto/CanyonProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The guard of the canyon. */
export class CanyonProxy extends proxyOf(CanyonProto) {
  static get Ins(): CanyonProxy {
    return single(CanyonProxy);
  }
}
