import { single } from '#runtime/single';
import { BattleExpressionDyingType } from '../../effect/BattleExpressionDyingType';
import type { BattleExpressionDying } from './BattleExpressionDying';
import { BurstDying } from './BurstDying';
import { FallDying } from './FallDying';
import { FlyDying } from './FlyDying';

/** Bursts of dying objects: seconds after the start, and x and y offset. */
const CRYSTAL_BURSTS = [[0.12, 0, 50]] as const;
const TOWER_BURSTS = [[0.1, -34, 40], [0.28, 30, 80], [0.46, 0, 60]] as const; // biome-ignore format: one after another
/** Dust rises at the tower's foot until it has sunk into the ground. */
const SINKING_BURSTS = [[0.2, 60, 20], [0.45, 140, 10], [0.7, 40, 30], [1, 100, 10]] as const; // biome-ignore format: one after another

const animations: Readonly<Record<BattleExpressionDyingType, () => BattleExpressionDying>> = {
  [BattleExpressionDyingType.Normal]: () => new FallDying(),
  [BattleExpressionDyingType.FlyExit]: () => new FlyDying(),
  [BattleExpressionDyingType.CrystalTower]: () => new BurstDying(TOWER_BURSTS),
  [BattleExpressionDyingType.Crystal]: () => new BurstDying(CRYSTAL_BURSTS),
  [BattleExpressionDyingType.CanyonTower]: () => new BurstDying(SINKING_BURSTS, 'die'),
};

/** Creates death animations. */
export class BattleExpressionDyingMgr {
  static get Ins(): BattleExpressionDyingMgr {
    return single(BattleExpressionDyingMgr);
  }

  getExpress(exitWay: BattleExpressionDyingType): BattleExpressionDying {
    return (animations[exitWay] ?? animations[BattleExpressionDyingType.Normal])();
  }
}
