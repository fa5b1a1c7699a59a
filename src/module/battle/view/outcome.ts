import { campOf } from '#framework/battle/data/places';
import { BattleOutcome, BattleSide } from '#proxy/proto/BattleProto';
import { BattleUtils } from '../utils/BattleUtils';
import type { BattleVo } from '../vos/BattleVo';

/** For who looks on. */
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

/** What the defence has lost in the whole battle. */
export function damageDealt(battle: BattleVo): number {
  const left = battle.entityResults.filter(
    ({ entityId }) => campOf(entityId) === BattleSide.EBattleSideDefence,
  );
  return livesBefore(battle) - left.reduce((sum, { life }) => sum + life, 0);
}

/** The share of its lives that is left to the defence. */
export const lifeLeft = (battle: BattleVo): number =>
  Math.max(0, 1 - damageDealt(battle) / Math.max(1, livesBefore(battle)));

/** No player leads the defence. */
export const isAgainstNobody = (battle: BattleVo): boolean => !defenceOf(battle)?.baseInfo?.playerId;
