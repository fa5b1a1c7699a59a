import { QualifyingLevelLO } from '#config/table/ladder';

/** Result of a promotion match, which decides about the next league. */
export enum PromotionState {
  WaitBattle = 0,
  Succ = 1,
  Fail = 2,
}

/** A player's position on the ladder. */
export interface LadderPlace {
  readonly level: number;
  /** The promotion matches at the end of a league; empty at all other levels. */
  readonly trials: readonly PromotionState[];
}

const { WaitBattle, Fail } = PromotionState;
/** Number of promotion matches. One win is enough for the next league. */
export const PROMOTION_MATCHES = 2;

const rows = () => QualifyingLevelLO.store.getValues();

/** The league of a level. Levels beyond the last row belong to the last league. */
export function leagueOf(level: number): number {
  const row = QualifyingLevelLO.get(level);
  if (row) return row.stage;
  const last = rows().at(-1);
  return last && level > last.code ? last.stage : 0;
}

export function placeAt(level: number): LadderPlace {
  const isLast = leagueOf(level + 1) > leagueOf(level);
  return { level, trials: isLast ? Array.from({ length: PROMOTION_MATCHES }, () => WaitBattle) : [] };
}

/** A win adds a star and a defeat takes one, but a player never falls out of a league. */
export function afterMatch({ level, trials }: LadderPlace, isWon: boolean): LadderPlace {
  if (isWon) return placeAt(level + 1);
  const next = trials.indexOf(WaitBattle);
  if (next >= 0 && next < trials.length - 1) {
    return { level, trials: trials.map((trial, i) => (i === next ? Fail : trial)) };
  }
  return placeAt(leagueOf(level - 1) === leagueOf(level) ? level - 1 : level);
}

/** The new season begins one league lower, with the same number of stars or as many as that league has. */
export function nextSeason({ level }: LadderPlace): LadderPlace {
  const league = leagueOf(level);
  const stars = 1 + level - (rows().find(({ stage }) => stage === league)?.code ?? level);
  const lower = rows().filter(({ stage }) => stage === league - 1);
  return placeAt(lower[Math.min(stars, lower.length) - 1]?.code ?? level);
}
