import { single } from '#framework/runtime/single';
import * as CrystalTowerProto from '#proxy/proto/CrystalTowerProto';
import { proxyOf } from './BaseProxy';

/** The rewards for opened crystals. */
export class CrystalTowerProxy extends proxyOf(CrystalTowerProto) {
  static get Ins(): CrystalTowerProxy {
    return single(CrystalTowerProxy);
  }
}
