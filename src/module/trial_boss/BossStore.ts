import { HeroLO } from '#config/table/heroes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { loaderOf } from '#module/hero/loaderOf';
import type { TargetReward } from '#module/rank/RankTab';
import { Race } from '#proxy/proto/HeroProto';
import type { Target } from '#rules/boss/targets';
import { type CreepRow, enemiesOf } from '#rules/fight/index';
import { heroSkills } from '#rules/growth/heroSkills';

/** Store of a boss that players fight for damage. The field boss and the world boss share a screen, which reads it. */
export interface BossStore {
  /** Row of the boss; undefined while it is still secret. */
  readonly boss: CreepRow | undefined;
  /** The player's damage that counts for rewards. */
  readonly hurt: number;
  /** Rewards and the damage that they need, in rising order. */
  readonly targets: readonly Target[];
  readonly fightsLeft: number;
  /** Fights a day, including those that were bought. */
  readonly fights: number;
  readonly canSweep: boolean;
  fight(): void;
  sweep(): void;
}

interface BossLooks {
  readonly name: string;
  readonly model: string;
  /** Description of the boss's weakness. */
  readonly fears: string;
  /** Background picture of that text, in the colour of the element that beats the boss. */
  readonly fearTag: string;
  /** Codes of the boss's skills without the normal attack. */
  readonly skills: readonly number[];
}

/** Background of the weakness text, by the boss's element. */
const fearTags: Partial<Record<Race, string>> = {
  [Race.Fire]: 'kit/tag_3',
  [Race.Wind]: 'kit/tag_5',
  [Race.Soil]: 'kit/tag_2',
  [Race.Water]: 'kit/tag_8',
};

/** Name, model, weakness and skills of the boss in a row: the first enemy there. */
export const looksOf = (row: CreepRow | undefined): BossLooks => bossLooks(enemiesOf(row)[0]?.code ?? 0);

/** Name, model, weakness and skills of a boss, by the code of its hero. */
export function bossLooks(code: number): BossLooks {
  const loader = code ? loaderOf({ code }) : undefined;
  if (!loader) return { name: '', model: '', fears: '', fearTag: '', skills: [] };
  const [, ...skills] = heroSkills({ code, level: 1, section: 0 });
  const { name, model, desc: fears } = loader;
  const fearTag = fearTags[HeroLO.get(code)?.race as Race] ?? 'kit/tag_3';
  return { name, model, fears, fearTag, skills };
}

/** Rows for the list of all rewards. */
export const rewardRows = (targets: readonly Target[]): TargetReward[] =>
  targets.map(({ damage, rewards }) => ({
    targetDesc: NumberFormatUtils.formatNumStyle1(damage),
    rewards: [...rewards.entites],
    additionData: { code: damage },
    isReceive: false,
  }));
