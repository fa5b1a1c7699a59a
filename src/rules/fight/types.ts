import type { Attr } from '#proxy/proto/BattleProto';
import type { Profession, Race } from '#proxy/proto/HeroProto';

/** By their numbers. Attack, life, defence and speed are whole numbers, all others shares in ten-thousandths. */
export type Attributes = Readonly<Partial<Record<Attr | number, number>>>;

/** Somebody as he comes into a fight. */
export interface FighterSetup {
  /** Side and place: 1105 is the fifth of those who attack. */
  readonly id: number;
  readonly race: Race;
  readonly profession: Profession;
  readonly attributes: Attributes;
  /** Rows of `SkillBaseLO`, in any order. */
  readonly skills: readonly number[];
  /** Full, unless he comes hurt. */
  readonly life?: number;
  readonly anger?: number;
  readonly angerMax?: number;
  /**
   * A torch or a summoner: takes no turns, isn't hit, and doesn't count for the outcome. His active skills he calls out
   * when a round begins, one each time.
   */
  readonly isHelper?: boolean;
  /** He isn't there until somebody's skill calls him. */
  readonly isCalled?: boolean;
}

export interface FightSetup {
  /** The same fighters and the same seed give the same fight. */
  readonly seed: number;
  /** When it has passed, the attackers have lost. */
  readonly maxRound: number;
  readonly fighters: readonly FighterSetup[];
  /** `BattleType`: not everywhere do they stand in the same rows. */
  readonly battleType?: number;
  /** Attackers without fighters don't lose: only shots are fired, until nobody is left to be hit. */
  readonly isGuide?: boolean;
}

export interface BuffRecord {
  /** Tells the buffs of a fight apart. */
  readonly xId: number;
  readonly type: number;
  readonly value: number;
}

/** What happened to one fighter, and how he stands afterwards. Member for member what the protocol sends. */
export interface FightResult {
  /** To whom. */
  readonly entityId: number;
  /** By whom. */
  readonly sourceId: number;
  skillId: number;
  /** 0: no effect of a skill. The first result of an action is such a one, and tells how its actor stands. */
  readonly effectId: number;
  /** Below 0: damage. */
  value: number;
  /** Bits of `EffectStatus`. */
  status: number;
  life: number;
  anger: number;
  shield: number;
  readonly buffAdd: BuffRecord[];
  /** By `xId`. */
  readonly buffRemove: number[];
  /** Buffs that worked by themselves, each with what it did. */
  readonly buffAccount: BuffRecord[];
  /** Rises over the whole fight, from 1. */
  readonly idxID: number;
}

export enum StepKind {
  /** Skills that a round sets off before anybody acts; often nothing. */
  RoundStart,
  Action,
  RoundEnd,
}

/** A piece of the fight that is shown as one. */
export interface FightStep {
  readonly kind: StepKind;
  readonly round: number;
  /** Who acts, and with which skill; 0: none. */
  readonly sourceId: number;
  readonly skillId: number;
  readonly results: readonly FightResult[];
}

/** How somebody has done in the whole fight. */
export interface FighterTotals {
  readonly entityId: number;
  readonly life: number;
  readonly totalHurt: number;
  readonly totalCure: number;
  readonly totalInjury: number;
}
