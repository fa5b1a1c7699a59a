import type { Pair } from '#config/column/columns';
import { SummonerUpGradeLO, SummonerUpSectionLO } from '#config/table/player';
import { GrowthKind, type GrowthStep, sectionStep, TOP } from '#module/hero/growthStep';
import { held } from '#module/hero/HeroUtils';
import { canPay } from '#rules/growth/costs';
import { readJson } from '#runtime/readJson';
import { SummonerModule } from './SummonerModule';
import { SummonerUtils } from './SummonerUtils';

/** Level and section; 0 until he is known. */
export const summonerState = (): { level: number; section: number } => {
  const { level = 0, sectionLevel: section = 0 } = SummonerModule.Ins.info ?? {};
  return { level, section };
};

export function stepOfSummoner(): GrowthStep {
  const { level, section } = summonerState();
  if (SummonerUtils.isUpSectionLevel()) return sectionStep(SummonerUtils.getSummonerUpSectionCost(section));
  if (level >= SummonerUtils.getSectionMaxLevel(section)) return TOP;
  const { maxLevel } = SummonerUtils.getTrueMaxLevel();
  const { upLevel, cost } = SummonerUtils.getCanUpLevelAndCostInfo(level, maxLevel);
  return { kind: GrowthKind.Level, levels: upLevel, cost, isReady: level < maxLevel && canPay(cost, held) };
}

/** What his level gives, then what his section adds. */
export function summonerAttributes({ level, section } = summonerState()): Pair[] {
  const rows = [SummonerUpGradeLO.get(level), SummonerUpSectionLO.get(section)];
  return rows.flatMap((row) => (row ? [...readJson<readonly Pair[]>(row.attr)] : []));
}

/** Each kind once. */
export function sumByType(pairs: readonly Pair[]): Map<number, number> {
  const sums = new Map<number, number>();
  for (const [type, value] of pairs) sums.set(type, (sums.get(type) ?? 0) + value);
  return sums;
}

/** What has grown since then, kind by kind. */
export function gainsSince(before: readonly Pair[]): Pair[] {
  const old = sumByType(before);
  return [...sumByType(summonerAttributes())].map(([type, value]) => [type, value - (old.get(type) ?? 0)]);
}
