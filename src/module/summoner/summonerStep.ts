import type { Pair } from '#config/column/columns';
import { SummonerUpGradeLO, SummonerUpSectionLO } from '#config/table/player';
import { GrowthKind, type GrowthStep, sectionStep, TOP_LEVEL_STEP } from '#module/hero/growthStep';
import { held } from '#module/hero/HeroUtils';
import { canPay } from '#rules/growth/costs';
import { sumPairs } from '#rules/growth/sumPairs';
import { readJson } from '#runtime/readJson';
import { SummonerModule } from './SummonerModule';
import { SummonerUtils } from './SummonerUtils';

/** The summoner's level and section; 0 until the record has arrived. */
export const summonerState = (): { level: number; section: number } => {
  const { level = 0, sectionLevel: section = 0 } = SummonerModule.Ins.info ?? {};
  return { level, section };
};

export function stepOfSummoner(): GrowthStep {
  const { level, section } = summonerState();
  if (SummonerUtils.isUpSectionLevel()) return sectionStep(SummonerUtils.getSummonerUpSectionCost(section));
  if (level >= SummonerUtils.getSectionMaxLevel(section)) return TOP_LEVEL_STEP;
  const { maxLevel } = SummonerUtils.getTrueMaxLevel();
  const { upLevel, cost } = SummonerUtils.getCanUpLevelAndCostInfo(level, maxLevel);
  return { kind: GrowthKind.Level, levels: upLevel, cost, isReady: level < maxLevel && canPay(cost, held) };
}

/** Attributes of the summoner's level, then those of the section. */
export function summonerAttributes({ level, section } = summonerState()): Pair[] {
  const rows = [SummonerUpGradeLO.get(level), SummonerUpSectionLO.get(section)];
  return rows.flatMap((row) => (row ? [...readJson<readonly Pair[]>(row.attr)] : []));
}

/** Difference of each of the summoner's attributes to `before`. */
export function gainsSince(before: readonly Pair[]): Pair[] {
  const old = sumPairs(before);
  return [...sumPairs(summonerAttributes())].map(([type, value]) => [type, value - (old.get(type) ?? 0)]);
}
