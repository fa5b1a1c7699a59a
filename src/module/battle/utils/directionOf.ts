import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { DirectionType } from '#framework/battle/effect/DirectionType';

/** Direction from a side towards its enemies. */
export function directionOf(side: BattleCampPosType): DirectionType {
  return side === BattleCampPosType.Left ? DirectionType.Front : DirectionType.Back;
}
