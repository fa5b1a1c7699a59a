import * as EquipProto from '#proxy/proto/EquipProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The equipment of heroes. */
export class EquipProxy extends proxyOf(EquipProto, { rapid: ['EquipUpGradeR'] }) {
  static get Ins(): EquipProxy {
    return single(EquipProxy);
  }
}
