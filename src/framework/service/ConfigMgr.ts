import { constNumber } from '#config/constants';
import type { PublicBuyCostLO } from '#config/table/shops';
import { publicBuyCost } from '#rules/growth/shops';
import { single } from '#runtime/single';

/** Passes on constants and prices of the data tables under fixed names. */
export class ConfigMgr {
  static get Ins(): ConfigMgr {
    return single(ConfigMgr);
  }

  /** A constant of the game as a number; 0 if there is none. */
  getConstValue(key: string): number {
    return constNumber(key);
  }

  /** The row with the price of the next purchase after `boughtCount` purchases. */
  publicBuyCostConfig(feature: number, boughtCount: number): PublicBuyCostLO | undefined {
    return publicBuyCost(feature, boughtCount);
  }
}
