import * as RuneProto from '#proxy/proto/RuneProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Runes in the slots of heroes. */
export class RuneProxy extends proxyOf(RuneProto) {
  static get Ins(): RuneProxy {
    return single(RuneProxy);
  }
}
