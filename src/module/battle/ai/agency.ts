import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { BaseNode } from '#framework/battle/tree/BaseNode';

/** A result that is shown as several hits. */
export interface MulDamageInfo {
  readonly TiggerTimes: number;
  readonly TriggerInterval: number;
}

/** Who shows what the simulation decides. */
export interface IBattleAgency {
  startOneRound(round: number): void;
  endEndRound(round: number): void;
  /** `BattleOutcome` */
  battleEnd(result: number): void;
  /** Plays a result of somebody's action. */
  pushBattleRes(result: BattleResVo): void;
  /** Plays a result of the player's hand. */
  pushBattleCmdRes(result: BattleResVo): void;
  pushSyncParser(node: BaseNode): void;
  /** Lets a result show what it does. */
  executeRes(result: BattleResVo, info?: MulDamageInfo): void;
}

/** The simulation as the blackboard sees it. */
export interface IBattleAIListener {
  /** Something that it has announced has landed. */
  onExecuteRes(result: BattleResVo): void;
  /** Any other result, before it shows. */
  onExecuteResFor2(result: BattleResVo): void;
  onSkillPlayDone(sourceId: number, skillId: number): void;
  onSetMulDamageInfo(effectId: number, info: MulDamageInfo): void;
}
