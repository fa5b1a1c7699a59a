import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

export enum MineClearanceModuleEventType {
  /** A cell was opened. */
  KnockFloor = 1,
  /** A chest was emptied. */
  getReward = 2,
  /** The numbers on other cells have changed. */
  updateMapNum = 3,
  /** The life or the slots of heroes have changed. */
  updateHeroList = 4,
  bossFind = 5,
  /** The whole grid has been replaced. */
  NextLevel = 6,
  /** A run has begun. */
  enterSuccsee = 7,
}

export interface MineClearanceEvents {
  [MineClearanceModuleEventType.KnockFloor]: [cell: readonly [index: number]];
  [MineClearanceModuleEventType.getReward]: [
    taken: readonly [reward: SClientReward_GameDef_S2C | undefined, index: number],
  ];
  [MineClearanceModuleEventType.updateMapNum]: [];
  [MineClearanceModuleEventType.updateHeroList]: [];
  [MineClearanceModuleEventType.bossFind]: [];
  [MineClearanceModuleEventType.NextLevel]: [];
  [MineClearanceModuleEventType.enterSuccsee]: [];
}
