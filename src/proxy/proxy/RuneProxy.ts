import { single } from '#framework/runtime/single';
import * as RuneProto from '#proxy/proto/RuneProto';
import { proxyOf } from './BaseProxy';

/** Runes in the slots of heroes. */
export class RuneProxy extends proxyOf(RuneProto) {
  static get Ins(): RuneProxy {
    return single(RuneProxy);
  }
}
