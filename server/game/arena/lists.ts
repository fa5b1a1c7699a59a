import { cardOf } from '../people/index';
import type { RankRow } from '../rankings';
import type { Arena } from './Arena';

/** An arena as a ranking shows it. */
export const rowsOf = (arena: Arena): RankRow[] =>
  arena.standings.map(({ person, score }) => ({
    key: score,
    playerBaseInfo: { ...cardOf(person), originalServerId: person.server },
  }));
