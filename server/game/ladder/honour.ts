import { constJson } from '#config/constants';
import { DAY, renew } from '../days';
import type { Amount } from '../entities';
import type { Person } from '../people/index';
import { luckOf } from '../people/luck';
import { shared } from '../world/shared';
import { seasonAt } from './seasons';

/** Number of players' thumbs-up in a season, by receiver id. */
const praises = shared('Honour', () => ({ season: 0, counts: {} as Record<number, number> }));

/** Maximum number of thumbs-up that a person gets from neighbours per day. */
const MAX_DAILY_THUMBS = 12;

function inSeason(person: Person) {
  const { number } = seasonAt(person.world.now);
  const book = praises(person);
  renew(book, 'season', number, { counts: {} });
  return book;
}

/** Number of thumbs-up that a person has got in this season. */
export function praiseOf(person: Person): number {
  const { world, role } = person;
  const days = (world.now - seasonAt(world.now).start) / DAY;
  return (
    Math.floor(days * MAX_DAILY_THUMBS * luckOf('praise', role.id)) + (inSeason(person).counts[role.id] ?? 0)
  );
}

export function praise(person: Person): void {
  const { counts } = inSeason(person);
  counts[person.role.id] = (counts[person.role.id] ?? 0) + 1;
}

/** Maximum number of thumbs-up that a player can give per day, and the reward for each. */
export function praiseRules(): { limit: number; rewards: readonly Amount[] } {
  const [limit = 0, rewards = []] = constJson<readonly [number, readonly Amount[]]>('QualifyingThumbsUp');
  return { limit, rewards };
}
