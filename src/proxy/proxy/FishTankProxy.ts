import * as FishTankProto from '#proxy/proto/FishTankProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The fish that help the heroes. */
export class FishTankProxy extends proxyOf(FishTankProto) {
  static get Ins(): FishTankProxy {
    return single(FishTankProxy);
  }
}
