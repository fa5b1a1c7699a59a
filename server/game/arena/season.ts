import { ConstLO } from '#config/table/ConstLO';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { FIRST_SCORE } from '#rules/arena/points';
import { openingStage } from '#rules/growth/openings';
import { readJson } from '#runtime/readJson';
import { own as adventureOf } from '../adventure/state';
import { DAY, dayOf, renew, untilNextDay } from '../days';
import { type Amount, give } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { peopleOn, type Realm } from '../people/index';
import { shared } from '../world/index';
import { Arena, type ArenaRules, newBook } from './Arena';

export const own = part('SeasonArena', () => ({
  /** The points with which he came; 0: the arena hasn't opened for him yet. */
  start: 0,
  offers: [] as readonly number[],
  /** The day that the fights belong to, and the last one that has brought tickets. */
  day: 0,
  fought: 0,
  ticketDay: 0,
}));

/** Each day's list is paid at 21:00. A period has the number of the day on which it ends. */
export const EVENINGS = { first: untilNextDay(0) - 2 * DAY + 21 * 3600, length: DAY, rest: 0 };

const rules: ArenaRules = {
  type: BattleType.EBattleTypeSeasonArena,
  feature: Feature.SeasonArena,
  bookOf: shared('SeasonArena', newBook),
  own,
};

/** The arena of a game server, as it stands now. */
export const seasonArena = (realm: Realm): Arena =>
  new Arena(rules, realm, () =>
    peopleOn(realm).flatMap((person) => {
      const { start } = own(person);
      return start ? { person, score: start } : [];
    }),
  );

/** A player as he is there today. He comes to it as soon as it has opened for him. */
export function contestant(player: Player) {
  const state = own(player);
  if (!state.start && adventureOf(player).record >= openingStage(Feature.SeasonArena)) {
    state.start = FIRST_SCORE;
    seasonArena(player).renewOffers(player);
  }
  renew(state, 'day', dayOf(player.world.now), { fought: 0 });
  return state;
}

const constant = (key: string) => readJson<readonly Amount[]>(ConstLO.get(key)?.constValue);

export const seasonCosts = (): readonly Amount[] => constant('SeasonArenaChallengeCosts');

/** Whoever comes on a day has its tickets; answers them, if they are new. */
export function giveTickets(player: Player): readonly Amount[] {
  if (!contestant(player).start || !renew(own(player), 'ticketDay', dayOf(player.world.now))) return [];
  const tickets = constant('SeasonArenaDailyTickets');
  give(player, tickets);
  return tickets;
}
