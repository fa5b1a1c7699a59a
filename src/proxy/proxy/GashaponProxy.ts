import { single } from '#framework/runtime/single';
import * as GashaponProto from '#proxy/proto/GashaponProto';
import { proxyOf } from './BaseProxy';

/** Drawing heroes. */
export class GashaponProxy extends proxyOf(GashaponProto, { shownErrors: ['MakeGashaponR'] }) {
  static get Ins(): GashaponProxy {
    return single(GashaponProxy);
  }
}
