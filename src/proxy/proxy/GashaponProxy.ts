import * as GashaponProto from '#proxy/proto/GashaponProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Drawing heroes. */
export class GashaponProxy extends proxyOf(GashaponProto, { shownErrors: ['MakeGashaponR'] }) {
  static get Ins(): GashaponProxy {
    return single(GashaponProxy);
  }
}
