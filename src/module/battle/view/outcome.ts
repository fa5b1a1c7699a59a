import { campOf } from '#framework/battle/data/places';
import {
  EBattleResult_Battle_Enum as Result,
  EBattleSide_Battle_Enum as Side,
} from '#proxy/proto/BattleProto';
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
  if (result !== Result.EBattleResultWin && result !== Result.EBattleResultLose) return WatcherEnd.Drawn;
  const isWon = (result === Result.EBattleResultWin) !== BattleUtils.isBattleCampPosChanged(battle);
  return isWon ? WatcherEnd.Won : WatcherEnd.Lost;
}

/** What the defence has lost in the whole battle. */
export function damageDealt({ teams, entityResults }: BattleVo): number {
  const defence = teams.find(({ camp }) => camp === Side.EBattleSideDefence);
  const before = (defence?.entities ?? []).reduce((sum, { life }) => sum + life, 0);
  const left = entityResults.filter(({ entityId }) => campOf(entityId) === Side.EBattleSideDefence);
  return before - left.reduce((sum, { life }) => sum + life, 0);
}
