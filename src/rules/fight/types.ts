import type { Attr } from '#proxy/proto/BattleProto';
import type { Profession, Race } from '#proxy/proto/HeroProto';

/** Values by attribute number. Attack, life, defence and speed are whole numbers, all others are in ten-thousandths. */
export type Attributes = Readonly<Partial<Record<Attr | number, number>>>;

/** A fighter at the beginning of a fight. */
export interface FighterSetup {
  /** Side and place: 1105 is the attacker at place 5. */
  readonly id: number;
  readonly race: Race;
  readonly profession: Profession;
  readonly attributes: Attributes;
  /** Rows of `SkillBaseLO`, in any order. */
  readonly skills: readonly number[];
  /** Full life if left out. */
  readonly life?: number;
  readonly anger?: number;
  readonly angerMax?: number;
  /**
   * A torch or a summoner: takes no turns, isn't hit, and doesn't count for the outcome. At the beginning of each round
   * it uses one of its active skills.
   */
  readonly isHelper?: boolean;
  /** Hidden until a skill calls the fighter. */
  readonly isCalled?: boolean;
}

export interface FightSetup {
  /** The same fighters and the same seed give the same fight. */
  readonly seed: number;
  /** The attackers have lost when this round has passed. */
  readonly maxRound: number;
  readonly fighters: readonly FighterSetup[];
  /** `BattleType`: some have other rows, or an outcome of their own. */
  readonly battleType?: number;
  /** The attackers don't lose without fighters: shots alone then go on until no enemy is left. */
  readonly isGuide?: boolean;
}

export interface BuffRecord {
  /** Unique within the fight. */
  readonly xId: number;
  readonly type: number;
  readonly value: number;
}

/** A change to one fighter, and its state afterwards. Has the members of the protocol's message. */
export interface FightResult {
  /** The fighter who is changed. */
  readonly entityId: number;
  /** The fighter who caused it. */
  readonly sourceId: number;
  skillId: number;
  /** 0: not the effect of a skill. The first result of an action is of this kind, and describes its actor. */
  readonly effectId: number;
  /** Life gained; below 0: life lost. */
  value: number;
  /** Bits of `EffectStatus`. */
  status: number;
  life: number;
  anger: number;
  shield: number;
  readonly buffAdd: BuffRecord[];
  /** `xId` of each removed buff. */
  readonly buffRemove: number[];
  /** Buffs that worked by themselves, with the life that each has given or taken. */
  readonly buffAccount: BuffRecord[];
  /** Number of the result in the whole fight, from 1. */
  readonly idxID: number;
}

export enum StepKind {
  /** Skills that the round's start sets off; often none. */
  RoundStart,
  Action,
  RoundEnd,
}

/** A part of the fight that is shown as one. */
export interface FightStep {
  readonly kind: StepKind;
  readonly round: number;
  /** The fighter who acts, and the skill that it uses; 0: none. */
  readonly sourceId: number;
  readonly skillId: number;
  readonly results: readonly FightResult[];
}

/** What a fighter has done and taken in the whole fight. */
export interface FighterTotals {
  readonly entityId: number;
  readonly life: number;
  /** Damage dealt. */
  readonly totalHurt: number;
  readonly totalCure: number;
  /** Damage taken. */
  readonly totalInjury: number;
}
