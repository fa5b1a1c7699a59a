import { CreepLO } from '#config/table/CreepLO';
import { HeroLO } from '#config/table/heroes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import type { TargetReward } from '#module/rank/RankTab';
import { EntityType, type Feature } from '#proxy/proto/CommonProto';
import { Race } from '#proxy/proto/HeroProto';
import type { Target } from '#rules/boss/targets';
import type { CreepRow } from '#rules/fight/index';
import { heroSkills } from '#rules/growth/heroSkills';
import { readJson } from '#runtime/readJson';

/** A boss whom nobody beats: what counts is the damage. So the screen that both of them share asks for him. */
export interface BossStore {
  readonly feature: Feature;
  /** His row; nothing while nobody knows him. */
  readonly boss: CreepRow | undefined;
  /** The damage that counts, and what it brings, rising. */
  readonly hurt: number;
  readonly targets: readonly Target[];
  readonly fightsLeft: number;
  /** So many a day, with those that were bought. */
  readonly fights: number;
  readonly canSweep: boolean;
  fight(): void;
  sweep(): void;
}

/** The hero who shows him: the first in his row. */
function heroOf({ creep1, creep2, creep3, creep4, creep5, creep6 }: CreepRow): number {
  for (const slot of [creep1, creep2, creep3, creep4, creep5, creep6]) {
    const creep = CreepLO.get(readJson<readonly number[]>(slot)[0] ?? 0);
    if (creep) return creep.heroId;
  }
  return 0;
}

interface BossLooks {
  readonly name: string;
  readonly model: string;
  /** What he fears, and the tag in its colour. */
  readonly fears: string;
  readonly fearTag: string;
  /** Beside his ordinary blow. */
  readonly skills: readonly number[];
}

/** By his race, in the colour of the element that beats it. */
const fearTags: Partial<Record<Race, string>> = {
  [Race.Fire]: 'kit/tag_3',
  [Race.Wind]: 'kit/tag_5',
  [Race.Soil]: 'kit/tag_2',
  [Race.Water]: 'kit/tag_8',
};

/** What screens tell of him. */
export const looksOf = (row: CreepRow | undefined): BossLooks => bossLooks(row ? heroOf(row) : 0);

/** The same by the hero who shows him. */
export function bossLooks(code: number): BossLooks {
  if (!code) return { name: '', model: '', fears: '', fearTag: '', skills: [] };
  const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(
    EntityType.EEntityTypeHero,
    code,
  ) as HeroDataLoader;
  const [, ...skills] = heroSkills({ code, level: 1, section: 0 });
  const { name, model, desc: fears } = loader;
  const fearTag = fearTags[HeroLO.get(code)?.race as Race] ?? 'kit/tag_3';
  return { name, model, fears, fearTag, skills };
}

/** For the list of all rewards. */
export const rewardRows = (targets: readonly Target[]): TargetReward[] =>
  targets.map(({ damage, rewards }) => ({
    targetDesc: NumberFormatUtils.formatNumStyle1(damage),
    rewards: [...rewards.entites].map(({ type, code, num }) => ({ type, code, num })),
    additionData: { code: damage },
    isReceive: false,
  }));
