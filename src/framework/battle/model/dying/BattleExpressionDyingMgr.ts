import { single } from '#framework/runtime/single';
import { BattleExpressionDyingType } from '../../effect/BattleExpressionDyingType';
import type { BattleExpressionDying } from './BattleExpressionDying';
import { BurstDying } from './BurstDying';
import { FallDying } from './FallDying';
import { FlyDying } from './FlyDying';

const ONE_BURST = [[0.12, 0, 50]] as const;
const A_TOWER = [[0.1, -34, 40], [0.28, 30, 80], [0.46, 0, 60]] as const; // biome-ignore format: one after another

const ways: Readonly<Record<BattleExpressionDyingType, () => BattleExpressionDying>> = {
  [BattleExpressionDyingType.Normal]: () => new FallDying(),
  [BattleExpressionDyingType.FlyExit]: () => new FlyDying(),
  [BattleExpressionDyingType.CrystalTower]: () => new BurstDying(A_TOWER),
  [BattleExpressionDyingType.Crystal]: () => new BurstDying(ONE_BURST),
  [BattleExpressionDyingType.CanyonTower]: () => new BurstDying(A_TOWER),
};

/** Knows the ways to leave the field. */
export class BattleExpressionDyingMgr {
  static get Ins(): BattleExpressionDyingMgr {
    return single(BattleExpressionDyingMgr);
  }

  getExpress(exitWay: BattleExpressionDyingType): BattleExpressionDying {
    return (ways[exitWay] ?? ways[BattleExpressionDyingType.Normal])();
  }
}
