import type { Pair } from '#config/column/columns';
import { SummonerUpGradeLO, SummonerUpSectionLO } from '#config/table/player';
import { Attr } from '#proxy/proto/BattleProto';
import { readJson } from '#runtime/readJson';
import { type Costs, type Holding, type Offer, offer } from './costs';
import { heroSectionCap } from './heroLevels';
import { remember } from './remember';

export interface SummonerStep {
  readonly level: number;
  readonly section: number;
}

/** The summoner is measured by so many of his best heroes. */
export const MEASURED_HEROES = 5;
/** He may run ahead of them as far as the next multiple of this. */
const AHEAD = 10;

const costsOfLevel = remember((row: SummonerUpGradeLO): Costs => readJson(row.costs));
const costsOfSection = remember((row: SummonerUpSectionLO): Costs => readJson(row.costs));

export const summonerTopLevel = (): number => SummonerUpGradeLO.store.length;

/** The highest level of a section; 0 where there is none. */
export const summonerSectionCap = (section: number): number =>
  SummonerUpSectionLO.get(section)?.maxLevel ?? 0;

export interface SummonerReach {
  /** The level that he can reach now. */
  readonly maxLevel: number;
  /** The level that his heroes need before he may go further … */
  readonly limit: number;
  /** … and how many of them. */
  readonly heroes: number;
}

/**
 * How far the summoner may rise. Heroes never outgrow him, so he has to run ahead of them: up to the next ten above
 * the fifth best, or above the weakest while there are fewer than five. What heroes cannot reach in his section is
 * never asked of them. Newcomers may have left him far ahead: from his level on, less than his own ten doesn't help.
 */
export function summonerReach(section: number, heroLevels: readonly number[], level = 0): SummonerReach {
  const best = [...heroLevels].sort((a, b) => b - a).slice(0, MEASURED_HEROES);
  const measure = best.at(-1) ?? 0;
  const cap = summonerSectionCap(section);
  const heroCap = heroSectionCap(section);
  const next = (Math.floor(measure / AHEAD) + 1) * AHEAD;
  const maxLevel = measure >= heroCap ? cap : Math.min(cap, next);
  const needed = Math.max(next, Math.floor(level / AHEAD) * AHEAD);
  return { maxLevel, limit: Math.min(needed, heroCap), heroes: Math.max(1, best.length) };
}

/** Whether the next thing for him is a section, not a level. */
export const isSummonerSectionDue = ({ level, section }: SummonerStep): boolean =>
  level >= summonerSectionCap(section) && !!SummonerUpSectionLO.get(section + 1);

/** What it takes to come to a level. */
export function summonerLevelCosts(level: number): Costs {
  const row = SummonerUpGradeLO.get(level);
  return row ? costsOfLevel(row) : [];
}

/** What the step out of a section takes. */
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

/** The damage of a tap: his level's, and what his section adds. */
export function tapDamage({ level, section }: SummonerStep): number {
  const rows = [SummonerUpGradeLO.get(level), SummonerUpSectionLO.get(section)];
  return Math.floor(rows.reduce((sum, row) => sum + (row ? attackIn(row) : 0), 0) / SCALE);
}
