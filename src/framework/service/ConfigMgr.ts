import { ConstLO } from '#config/table/ConstLO';
import type { PublicBuyCostLO } from '#config/table/shops';
import { publicBuyCost } from '#rules/growth/shops';
import { single } from '#runtime/single';

/** Numbers and prices that many features take from the tables. */
export class ConfigMgr {
  static get Ins(): ConfigMgr {
    return single(ConfigMgr);
  }

  /** A constant of the game as a number; 0 when there is none. */
  getConstValue(key: string): number {
    return Number(ConstLO.get(key)?.constValue) || 0;
  }

  /** The row whose costs price the next purchase when so many have been made. */
  publicBuyCostConfig(feature: number, boughtCount: number): PublicBuyCostLO | undefined {
    return publicBuyCost(feature, boughtCount);
  }
}
