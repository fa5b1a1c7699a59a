import { BattleCampPosType } from '#framework/battle/data/BattleClientDef';

/** The way to the other side: to the right for those on the left. */
export function sideSign(side: BattleCampPosType): 1 | -1 {
  return side === BattleCampPosType.Left ? 1 : -1;
}
