import { ConstLO } from '#config/table/ConstLO';
import type { PublicBuyCostLO } from '#config/table/shops';
import { publicBuyCost } from '#rules/growth/shops';
import { single } from '#runtime/single';

/** Constants and prices from the data tables that many features use. */
export class ConfigMgr {
  static get Ins(): ConfigMgr {
    return single(ConfigMgr);
  }

  /** A constant of the game as a number; 0 if there is none. */
  getConstValue(key: string): number {
    return Number(ConstLO.get(key)?.constValue) || 0;
  }

  /** The row with the price of the next purchase after `boughtCount` purchases. */
  publicBuyCostConfig(feature: number, boughtCount: number): PublicBuyCostLO | undefined {
    return publicBuyCost(feature, boughtCount);
  }
}
