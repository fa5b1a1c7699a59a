import type { Pair } from '#config/column/columns';
import { SummonerUpGradeLO, SummonerUpSectionLO } from '#config/table/player';
import { Attr } from '#proxy/proto/BattleProto';
import { readJson } from '#runtime/readJson';
import { type Costs, type Holding, type Offer, offer } from './costs';
import { heroSectionCap } from './heroLevels';
import { remember } from './remember';

interface SummonerStep {
  readonly level: number;
  readonly section: number;
}

/** Number of the best heroes, by whom the summoner's highest level is measured. */
export const MEASURED_HEROES = 5;
/** The summoner can reach the next multiple of this above them. */
const LEVEL_STEP = 10;

const costsOfLevel = remember((row: SummonerUpGradeLO): Costs => readJson(row.costs));
const costsOfSection = remember((row: SummonerUpSectionLO): Costs => readJson(row.costs));

export const summonerTopLevel = (): number => SummonerUpGradeLO.store.length;

/** The highest level of a section; 0 where there is none. */
export const summonerSectionCap = (section: number): number =>
  SummonerUpSectionLO.get(section)?.maxLevel ?? 0;

export interface SummonerReach {
  /** The highest level that the summoner can reach now. */
  readonly maxLevel: number;
  /** The level that the heroes need before the summoner can go further. */
  readonly limit: number;
  /** Number of heroes who need that level. */
  readonly heroes: number;
}

/**
 * How far the summoner can rise. Heroes never outgrow the summoner, who has to run ahead of them: up to the next
 * multiple of ten above the fifth best, or above the weakest while there are fewer than five. Levels that heroes can't
 * reach in the summoner's section are never required. If new heroes are far below the summoner, they need at least the
 * multiple of ten at or below the summoner's own `level`.
 */
export function summonerReach(section: number, heroLevels: readonly number[], level = 0): SummonerReach {
  const best = [...heroLevels].sort((a, b) => b - a).slice(0, MEASURED_HEROES);
  const measure = best.at(-1) ?? 0;
  const cap = summonerSectionCap(section);
  const heroCap = heroSectionCap(section);
  const next = (Math.floor(measure / LEVEL_STEP) + 1) * LEVEL_STEP;
  const maxLevel = measure >= heroCap ? cap : Math.min(cap, next);
  const needed = Math.max(next, Math.floor(level / LEVEL_STEP) * LEVEL_STEP);
  return { maxLevel, limit: Math.min(needed, heroCap), heroes: Math.max(1, best.length) };
}

/** Whether the next step for the summoner is a section, not a level. */
export const isSummonerSectionDue = ({ level, section }: SummonerStep): boolean =>
  level >= summonerSectionCap(section) && !!SummonerUpSectionLO.get(section + 1);

/** Costs of the step up to a level. */
export function summonerLevelCosts(level: number): Costs {
  const row = SummonerUpGradeLO.get(level);
  return row ? costsOfLevel(row) : [];
}

/** Costs of the step out of a section. */
export function summonerSectionCosts(section: number): Costs {
  const row = SummonerUpSectionLO.get(section);
  return row ? costsOfSection(row) : [];
}

export const summonerLevelOffer = (level: number, maxLevel: number, held: Holding): Offer =>
  offer(level, maxLevel, (from) => summonerLevelCosts(from + 1), held);

/** Tables hold flat attributes in hundredths. */
const SCALE = 100;
const attackIn = remember((row: SummonerUpGradeLO | SummonerUpSectionLO) =>
  readJson<readonly Pair[]>(row.attr).reduce(
    (sum, [type, value]) => sum + (type === Attr.Atk ? value : 0),
    0,
  ),
);

/** Damage of a tap: the attack from the summoner's level and section. */
export function tapDamage({ level, section }: SummonerStep): number {
  const rows = [SummonerUpGradeLO.get(level), SummonerUpSectionLO.get(section)];
  return Math.floor(rows.reduce((sum, row) => sum + (row ? attackIn(row) : 0), 0) / SCALE);
}
