import * as CrystalTowerProto from '#proxy/proto/CrystalTowerProto';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The rewards for opened crystals. */
export class CrystalTowerProxy extends proxyOf(CrystalTowerProto) {
  static get Ins(): CrystalTowerProxy {
    return single(CrystalTowerProxy);
  }
}
