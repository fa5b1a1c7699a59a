import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';

/** Sign of the x direction towards the enemies: 1 for the left side, -1 for the right one. */
export function sideSign(side: BattleCampPosType): 1 | -1 {
  return side === BattleCampPosType.Left ? 1 : -1;
}
