import { campOf } from '#framework/battle/data/places';
import { BattleOutcome, BattleSide } from '#proxy/proto/BattleProto';
import { BattleUtils } from '../utils/BattleUtils';
import type { BattleVo } from '../vos/BattleVo';

/** The outcome of a battle for the watching player. */
export enum WatcherEnd {
  Won = 0,
  Lost = 1,
  Drawn = 2,
}

export function endOf(battle: BattleVo): WatcherEnd {
  const { result } = battle;
  if (result !== BattleOutcome.EBattleResultWin && result !== BattleOutcome.EBattleResultLose)
    return WatcherEnd.Drawn;
  const isWon = (result === BattleOutcome.EBattleResultWin) !== BattleUtils.isBattleCampPosChanged(battle);
  return isWon ? WatcherEnd.Won : WatcherEnd.Lost;
}

const defenceOf = ({ teams }: BattleVo) => teams.find(({ camp }) => camp === BattleSide.EBattleSideDefence);
const livesBefore = (battle: BattleVo) =>
  (defenceOf(battle)?.entities ?? []).reduce((sum, { life }) => sum + life, 0);

/** Life that the defenders have lost in the whole battle. */
export function damageDealt(battle: BattleVo): number {
  const results = battle.entityResults.filter(
    ({ entityId }) => campOf(entityId) === BattleSide.EBattleSideDefence,
  );
  return livesBefore(battle) - results.reduce((sum, { life }) => sum + life, 0);
}

/** Part of their life that the defenders have left, from 0 to 1. */
export const lifeLeft = (battle: BattleVo): number =>
  Math.max(0, 1 - damageDealt(battle) / Math.max(1, livesBefore(battle)));

/** Whether no player leads the defence. */
export const hasNoOpponent = (battle: BattleVo): boolean => !defenceOf(battle)?.baseInfo?.playerId;
