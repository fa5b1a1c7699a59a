import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

export enum MineClearanceModuleEventType {
  /** A cell was opened. */
  KnockFloor = 1,
  /** A chest was emptied. */
  getReward = 2,
  /** Other cells have other numbers. */
  updateMapNum = 3,
  /** Heroes are hurt, have fallen, stand up again or have changed places. */
  updateHeroList = 4,
  bossFind = 5,
  /** The whole grid is another one. */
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
