import { single } from '#framework/runtime/single';
import * as EquipProto from '#proxy/proto/EquipProto';
import { proxyOf } from './BaseProxy';

/** What heroes wear on the body. */
export class EquipProxy extends proxyOf(EquipProto) {
  static get Ins(): EquipProxy {
    return single(EquipProxy);
  }
}
