import type { BattleVo } from './vos/BattleVo';

export enum BattleModuleEventType {
  ReceiveNewBattle = 1,
  ReciveRepoetRes = 2,
  /** The player has closed the result, or left the battle early. */
  BattleViewClose = 3,
  /** Asks a mode that shows its own results to open one. */
  CustomResultView = 4,
  OneBattleOver = 5,
  ForceCloseBattleResultView = 6,
  BossDescViewClose = 7,
}

export interface BattleEvents {
  [BattleModuleEventType.ReceiveNewBattle]: [uuid: string];
  [BattleModuleEventType.ReciveRepoetRes]: [uuid: string];
  [BattleModuleEventType.BattleViewClose]: [battle: BattleVo];
  [BattleModuleEventType.CustomResultView]: [uuid: string];
  [BattleModuleEventType.OneBattleOver]: [uuid: string];
  [BattleModuleEventType.ForceCloseBattleResultView]: [];
  [BattleModuleEventType.BossDescViewClose]: [bossCode: number];
}

export enum BattleViewType {
  Normal = 0,
  Replay = 1,
}
