import * as HeroDermaProto from '#proxy/proto/HeroDermaProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The looks of heroes. */
export class HeroDermaProxy extends proxyOf(HeroDermaProto) {
  static get Ins(): HeroDermaProxy {
    return single(HeroDermaProxy);
  }
}
