import { PersonRow } from '../rankings';
import type { Arena } from './Arena';

/** An arena as a ranking shows it. */
export const rowsOf = (arena: Arena): PersonRow[] =>
  arena.standings.map(({ person, score }) => new PersonRow(score, person));
