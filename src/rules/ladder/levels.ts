import { QualifyingLevelLO } from '#config/table/ladder';

/** A match that decides about the next league. */
export enum PromotionState {
  WaitBattle = 0,
  Succ = 1,
  Fail = 2,
}

/** Where somebody stands on the ladder. */
export interface LadderPlace {
  readonly level: number;
  /** The matches for the next league, where a league ends. */
  readonly trials: readonly PromotionState[];
}

const { WaitBattle, Fail } = PromotionState;
/** One win in so many matches leads to the next league. */
export const TRIALS = 2;

const rows = () => QualifyingLevelLO.store.getValues();

/** The league of a level; beyond the last row the last league goes on without end. */
export function leagueOf(level: number): number {
  const row = QualifyingLevelLO.get(level);
  if (row) return row.stage;
  const last = rows().at(-1);
  return last && level > last.code ? last.stage : 0;
}

export function placeAt(level: number): LadderPlace {
  const isLast = leagueOf(level + 1) > leagueOf(level);
  return { level, trials: isLast ? Array.from({ length: TRIALS }, () => WaitBattle) : [] };
}

/** A win is a star, a defeat takes one, but nobody falls out of his league. */
export function afterMatch({ level, trials }: LadderPlace, isWon: boolean): LadderPlace {
  if (isWon) return placeAt(level + 1);
  const next = trials.indexOf(WaitBattle);
  if (next >= 0 && next < trials.length - 1) {
    return { level, trials: trials.map((trial, i) => (i === next ? Fail : trial)) };
  }
  return placeAt(leagueOf(level - 1) === leagueOf(level) ? level - 1 : level);
}

/** Each season begins one league lower, with as many stars as there are. */
export function nextSeason({ level }: LadderPlace): LadderPlace {
  const league = leagueOf(level);
  const stars = 1 + level - (rows().find(({ stage }) => stage === league)?.code ?? level);
  const lower = rows().filter(({ stage }) => stage === league - 1);
  return placeAt(lower[Math.min(stars, lower.length) - 1]?.code ?? level);
}
