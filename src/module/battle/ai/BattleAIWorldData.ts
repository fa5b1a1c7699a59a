import { BattleWinWay } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { Fight } from '#rules/fight/index';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import type { IBattleAgency, MulDamageInfo } from './agency';

/** Seconds of the battle after which nobody waits for a skill any more. */
const PATIENCE = 12;

/** A shot of the torch: with a place it comes from the player's hand. */
export interface TorchCmd {
  readonly pos?: Readonly<{ x: number; y: number; z?: number }>;
}

/** A skill that is being shown. */
export class BattleAIDoingSkillInfo {
  timeout = PATIENCE;

  constructor(readonly results: readonly BattleResVo[]) {}
}

/** A battle that the client fights itself. */
export class BattleAIWorldData {
  agency: IBattleAgency | undefined;
  uuid = '';
  maxRound = 0;
  winWay = BattleWinWay.Normal;
  /** The rules' side of it; what it knows may still have to be shown. */
  fight: Fight | undefined;
  round = 1;
  isEnd = false;
  /** `BattleOutcome`; 0: not decided. */
  result = 0;
  /** Nobody of ours is there: only the torch fights. */
  isSleep = false;
  readonly entites = new Dictionary<number, BattleEntityData>();
  /** Who is still to act in this round, in their order. */
  doList: readonly number[] = [];
  /** By `getSkillDoingKey`. */
  readonly waitSkills = new Dictionary<string, BattleAIDoingSkillInfo>();
  readonly cmd = new List<TorchCmd>();
  /** What has been announced and is still to be seen. */
  underway: readonly BattleResVo[] = [];
  readonly mulDamageConfig = new Map<number, MulDamageInfo>();
  /** What further shots look like when there is nothing to be hit. */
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
