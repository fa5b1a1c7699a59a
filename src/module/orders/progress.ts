import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ChampionModule } from '#module/champion/ChampionModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { FloorOrderData, StageOrderData } from '#rules/activities/warOrders';

// The records of these two passes may lack the progress, or name it before the adventure and the tower know it.

/** The stage that the player has reached, by which the Stage Pass counts. */
export const stageReached = ({ section }: StageOrderData): number =>
  Math.max(section, HangUpModule.Ins.section);

/** Number of floors that the player has passed, by which the Tower Pass counts. */
export function floorsPassed({ floors }: FloorOrderData): number {
  // A locked tower has no store yet.
  const isOpen = UnlockMgr.Ins.checkPass(Feature.Champion).allow;
  return Math.max(floors, isOpen ? ChampionModule.Ins.passedFloors : 0);
}
