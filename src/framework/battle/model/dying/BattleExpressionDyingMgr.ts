import { single } from '#runtime/single';
import { BattleExpressionDyingType } from '../../effect/BattleExpressionDyingType';
import type { BattleExpressionDying } from './BattleExpressionDying';
import { BurstDying } from './BurstDying';
import { FallDying } from './FallDying';
import { FlyDying } from './FlyDying';

const ONE_BURST = [[0.12, 0, 50]] as const;
const A_TOWER = [[0.1, -34, 40], [0.28, 30, 80], [0.46, 0, 60]] as const; // biome-ignore format: one after another
/** Dust rises at its foot until nothing of it is left. */
const A_SINKING_TOWER = [[0.2, 60, 20], [0.45, 140, 10], [0.7, 40, 30], [1, 100, 10]] as const; // biome-ignore format: one after another

const ways: Readonly<Record<BattleExpressionDyingType, () => BattleExpressionDying>> = {
  [BattleExpressionDyingType.Normal]: () => new FallDying(),
  [BattleExpressionDyingType.FlyExit]: () => new FlyDying(),
  [BattleExpressionDyingType.CrystalTower]: () => new BurstDying(A_TOWER),
  [BattleExpressionDyingType.Crystal]: () => new BurstDying(ONE_BURST),
  [BattleExpressionDyingType.CanyonTower]: () => new BurstDying(A_SINKING_TOWER, 'die'),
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
