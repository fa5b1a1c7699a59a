import { constAmounts } from '#config/constants';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { FIRST_SCORE } from '#rules/arena/points';
import { hasOpened } from '../adventure/state';
import { DAY, dayOf, midnight, renew } from '../days';
import { type Amount, give } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { peopleOn, type Realm } from '../people/index';
import { shared } from '../world/index';
import { Arena, type ArenaRules, newBook } from './Arena';

export const seasonArenaOf = part('SeasonArena', () => ({
  /** Points at the start; 0 until the arena has opened for the player. */
  start: 0,
  /** Ids of the opponents offered. */
  offers: [] as readonly number[],
  /** Day that `fought` belongs to. */
  day: 0,
  fought: 0,
  /** Last day on which tickets were given. */
  ticketDay: 0,
}));

/** Daily rewards are sent at 21:00. A period has the number of the day on which it ends. */
export const EVENINGS = { first: midnight(0) - DAY + 21 * 3600, length: DAY, rest: 0 };

const rules: ArenaRules = {
  type: BattleType.EBattleTypeSeasonArena,
  feature: Feature.SeasonArena,
  bookOf: shared('SeasonArena', newBook),
  stateOf: seasonArenaOf,
};

/** The current ranking of a game server's arena. */
export const seasonArena = (realm: Realm): Arena =>
  new Arena(rules, realm, () =>
    peopleOn(realm).flatMap((person) => {
      const { start } = seasonArenaOf(person);
      return start ? { person, score: start } : [];
    }),
  );

/** A player's state in the arena today. Enters the player as soon as the arena has opened for them. */
export function contestant(player: Player) {
  const state = seasonArenaOf(player);
  if (!state.start && hasOpened(player, Feature.SeasonArena)) {
    state.start = FIRST_SCORE;
    seasonArena(player).renewOffers(player);
  }
  renew(state, 'day', dayOf(player.world.now), { fought: 0 });
  return state;
}

export const seasonCosts = (): readonly Amount[] => constAmounts('SeasonArenaChallengeCosts');

/** Gives the day's tickets at the player's first visit. Returns what was given. */
export function giveTickets(player: Player): readonly Amount[] {
  if (!contestant(player).start || !renew(seasonArenaOf(player), 'ticketDay', dayOf(player.world.now)))
    return [];
  const tickets = constAmounts('SeasonArenaDailyTickets');
  give(player, tickets);
  return tickets;
}
