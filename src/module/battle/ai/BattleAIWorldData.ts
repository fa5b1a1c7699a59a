import { BattleWinWay } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { Fight } from '#rules/fight/index';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import type { IBattleAgency, MulDamageInfo } from './agency';

/** Seconds, in the battle's time, for which the next turn waits until a skill has been shown. */
const SKILL_TIMEOUT = 12;

/** A shot of the torch: with a position it comes from the player's tap, else from the torch itself. */
export interface TorchCmd {
  readonly pos?: Readonly<{ x: number; y: number; z?: number }>;
}

/** A skill that is being shown. */
export class BattleAIDoingSkillInfo {
  timeout = SKILL_TIMEOUT;

  constructor(readonly results: readonly BattleResVo[]) {}
}

/** State of a battle that the client simulates. */
export class BattleAIWorldData {
  agency: IBattleAgency | undefined;
  uuid = '';
  maxRound = 0;
  winWay = BattleWinWay.Normal;
  /** The simulation. It may be ahead of what has been shown. */
  fight: Fight | undefined;
  round = 1;
  isEnd = false;
  /** `BattleOutcome`; 0: not decided. */
  result = 0;
  /** True when no entity can act any more, and only the torch fights. */
  isSleep = false;
  readonly entites = new Dictionary<number, BattleEntityData>();
  /** Ids of the entities that have yet to act in this round, in their order. */
  doList: readonly number[] = [];
  /** Skills that are being shown, by `getSkillDoingKey`. */
  readonly waitSkills = new Dictionary<string, BattleAIDoingSkillInfo>();
  readonly cmd = new List<TorchCmd>();
  /** Announced results whose hits have yet to be shown. */
  underway: readonly BattleResVo[] = [];
  readonly mulDamageConfig = new Map<number, MulDamageInfo>();
  /** The last shot, shown again when there is nothing to hit. */
  lastTorchCmd: BattleResVo | undefined;

  announce(results: readonly BattleResVo[]): void {
    this.underway = [...this.underway.filter(({ isLanded }) => !isLanded), ...results];
  }

  clear(): void {
    this.agency = undefined;
    this.uuid = '';
    this.maxRound = 0;
    this.winWay = BattleWinWay.Normal;
    this.fight = undefined;
    this.round = 1;
    this.isEnd = false;
    this.result = 0;
    this.isSleep = false;
    this.entites.clear();
    this.doList = [];
    this.waitSkills.clear();
    this.cmd.clear();
    this.underway = [];
    this.mulDamageConfig.clear();
    this.lastTorchCmd = undefined;
  }
}
