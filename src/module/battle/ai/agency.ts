import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { BaseNode } from '#framework/battle/tree/BaseNode';

/** A result that is shown as several hits. */
export interface MulDamageInfo {
  readonly TiggerTimes: number;
  readonly TriggerInterval: number;
}

/** Shows what the simulation decides. */
export interface IBattleAgency {
  startOneRound(round: number): void;
  endEndRound(round: number): void;
  /** `BattleOutcome` */
  battleEnd(result: number): void;
  /** Shows a result of an entity's action. */
  pushBattleRes(result: BattleResVo): void;
  /** Shows a shot of the torch. */
  pushBattleCmdRes(result: BattleResVo): void;
  pushSyncParser(node: BaseNode): void;
  /** Applies a result to the field, as several hits if `info` says so. */
  executeRes(result: BattleResVo, info?: MulDamageInfo): void;
}

/** The simulation as the blackboard sees it. */
export interface IBattleAIListener {
  /** An announced result has hit its target. */
  onExecuteRes(result: BattleResVo): void;
  /** Any other result, before it is applied. */
  onExecuteResFor2(result: BattleResVo): void;
  onSkillPlayDone(sourceId: number, skillId: number): void;
  onSetMulDamageInfo(effectId: number, info: MulDamageInfo): void;
}
