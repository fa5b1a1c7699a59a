import { PersonRow } from '../rankings/rankings';
import type { Arena } from './Arena';

/** An arena's participants as rows of a ranking. */
export const rowsOf = (arena: Arena): PersonRow[] =>
  arena.standings.map(({ person, score }) => new PersonRow(score, person));
