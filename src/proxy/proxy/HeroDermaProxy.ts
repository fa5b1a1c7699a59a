import { single } from '#framework/runtime/single';
import * as HeroDermaProto from '#proxy/proto/HeroDermaProto';
import { proxyOf } from './BaseProxy';

/** The looks of heroes. */
export class HeroDermaProxy extends proxyOf(HeroDermaProto) {
  static get Ins(): HeroDermaProxy {
    return single(HeroDermaProxy);
  }
}
