import { ConstLO } from '#config/table/ConstLO';
import { BattleType } from '#proxy/proto/BattleProto';
import { ArenaZone, Feature } from '#proxy/proto/CommonProto';
import { FALLING, FIRST_SCORE, pointsApart, RISING } from '#rules/arena/points';
import { gameServers } from '../../channel';
import { own as adventureOf } from '../adventure/state';
import { dayOf, goesOn, renew } from '../days';
import { triesLeft, useTries } from '../dayTries';
import type { Player } from '../Player';
import { part } from '../part';
import { type Person, peopleOn, person, visitsOf } from '../people/index';
import { luckOf } from '../people/luck';
import type { World } from '../World';
import { type Period, periodAt, shared, WEEKS } from '../world/index';
import { Arena, type ArenaRules, newBook, type Rival } from './Arena';
import { seasonArena } from './season';

export const own = part('ServerArena', () => ({
  offers: [] as readonly number[],
  /** The last week of which he has heard, and whether he takes part in it. */
  week: 0,
  isIn: false,
  /** The day that fights and purchases belong to. */
  day: 0,
  /** Of those that each day brings. */
  fought: 0,
  bought: 0,
  /** Paid for, and not fought yet: they stay until they are. */
  more: 0,
}));

const wars = shared('ServerArena', () => ({
  ...newBook(),
  week: 0,
  /** The week has been paid. */
  isOver: false,
  members: [] as number[],
  /** Of all who have ever taken part: who comes back finds his zone again. */
  zones: {} as Record<number, ArenaZone>,
}));

const rules: ArenaRules = {
  type: BattleType.EBattleTypeServerArena,
  feature: Feature.ServerArena,
  bookOf: wars,
  own,
};

const everywhere = (world: World) => ({ world, server: undefined });

const constant = (key: string) => Number(ConstLO.get(key)?.constValue);
/** So many of each server take part. */
export const placesOfWar = (): number => constant('ServerArenaServerPlayerNum') || 0;
export const dailyFights = (): number => constant('ServerArenaDailyChallengeCount') || 1;
export const mostBought = (): number => constant('ServerArenaMaxDailyBuyCount') || 10;

/** Neighbours come so often in a week, and each visit changes what they have. */
const VISITS = 14;
/** A good week and a bad one are so many points apart. */
const MOOD = 60;

/** When the zones are founded, one in seven is so strong that he begins at the top, and two in the middle. */
const [PEAK, MASTER] = [1 / 7, 3 / 7];

/** The war of this week. It begins with the first places of all servers' arenas, and with the same points for everybody. */
function warOf(world: World) {
  const war = wars(everywhere(world));
  const { number } = periodAt(WEEKS, world.now);
  if (goesOn(war, 'week', number)) return war;
  const first = gameServers.flatMap(({ id }) =>
    seasonArena({ world, server: id }).standings.slice(0, placesOfWar()),
  );
  const isNew = !war.members.length;
  first.sort((a, b) => b.score - a.score);
  for (const [place, { person: who }] of first.entries()) {
    const share = place / first.length;
    const start =
      !isNew || share >= MASTER ? ArenaZone.Normal : share >= PEAK ? ArenaZone.Master : ArenaZone.Peak;
    war.zones[who.role.id] ??= start;
  }
  const members = first.map(({ person: who }) => who.role.id);
  return Object.assign(war, { week: number, isOver: false, gains: {}, members });
}

/** Before a new war begins: whoever hasn't been looked at since his last visit takes a moment, and there are thousands. */
export function* lookAtAll(world: World): Generator<void, void> {
  const { number } = periodAt(WEEKS, world.now);
  if (goesOn(wars(everywhere(world)), 'week', number)) return;
  for (const who of peopleOn(everywhere(world))) {
    adventureOf(who);
    yield;
  }
}

/** Who has played in a week stands as his strength and his luck have it. Players have what they have fought for. */
function rivalsIn(world: World, zone: ArenaZone, { number, start, end }: Period): Rival[] {
  const { members, zones } = wars(everywhere(world));
  const until = Math.min(world.now, end - 1);
  const people = members.filter((id) => zones[id] === zone).flatMap((id) => person(world, id, until) ?? []);
  const strength = (who: Person) => Math.log(Math.max(1, adventureOf(who).record));
  const usual = people.reduce((sum, who) => sum + strength(who), 0) / people.length;
  return people.map((who) => {
    // The first fights tell the most.
    const played = Math.sqrt(Math.min(1, visitsOf(who, start, until).length / VISITS));
    const mood = (luckOf('war', number, who.role.id) - 0.5) * MOOD;
    const gained = played * (pointsApart(Math.exp(strength(who) - usual)) + mood);
    return { person: who, score: FIRST_SCORE + Math.round(gained) };
  });
}

const arenaOf = (world: World, zone: ArenaZone, week: Period) =>
  new Arena(rules, everywhere(world), () => rivalsIn(world, zone, week));

/** A zone as it stands now. */
export function zoneArena(world: World, zone: ArenaZone): Arena {
  warOf(world);
  return arenaOf(world, zone, periodAt(WEEKS, world.now));
}

/** Where somebody takes part this week. */
export function zoneOf({ world, role }: Person): ArenaZone | undefined {
  const { members, zones } = warOf(world);
  return members.includes(role.id) ? zones[role.id] : undefined;
}

/** Ends the war that was fought last, once: tells where everybody has come, and into which zone he goes. */
export function endWar(
  world: World,
  ended: Period,
  tell: (who: Person, place: number, from: ArenaZone, to: ArenaZone) => void,
): void {
  const war = wars(everywhere(world));
  if (!war.members.length || war.isOver || war.week > ended.number) return;
  war.isOver = true;
  // Nobody may have come for weeks.
  const week = periodAt(WEEKS, ended.start - (ended.number - war.week) * (ended.end - ended.start));
  const moves: [id: number, zone: ArenaZone][] = [];
  for (const zone of [ArenaZone.Normal, ArenaZone.Master, ArenaZone.Peak]) {
    const { standings } = arenaOf(world, zone, week);
    for (const [i, { person: who }] of standings.entries()) {
      const isUp = zone < ArenaZone.Peak && i < standings.length * RISING;
      const isDown = zone > ArenaZone.Normal && i >= standings.length * (1 - FALLING);
      const next = zone + Number(isUp) - Number(isDown);
      moves.push([who.role.id, next]);
      tell(who, i + 1, zone, next);
    }
  }
  for (const [id, zone] of moves) war.zones[id] = zone;
}

/** What a new week brings a player, told once: whether he takes part, and whether he did before. */
export function newWeek(player: Player): { isIn: boolean; wasIn: boolean } | undefined {
  const state = own(player);
  const { number } = periodAt(WEEKS, player.world.now);
  if (goesOn(state, 'week', number)) return undefined;
  const wasIn = state.isIn;
  const zone = zoneOf(player);
  Object.assign(state, { week: number, isIn: zone !== undefined });
  if (zone !== undefined) zoneArena(player.world, zone).renewOffers(player);
  return { isIn: state.isIn, wasIn };
}

/** Lets a player in who isn't among the first, for trying it out. */
export function letIn(player: Player, zone = ArenaZone.Normal): void {
  const war = warOf(player.world);
  if (!war.members.includes(player.id)) war.members.push(player.id);
  war.zones[player.id] = zone;
  own(player).week = 0;
  newWeek(player);
}

/** A player's fights of today. */
export function today(player: Player) {
  const state = own(player);
  renew(state, 'day', dayOf(player.world.now), { fought: 0, bought: 0 });
  return state;
}

export function fightsLeft(player: Player): number {
  return triesLeft(today(player), 'fought', dailyFights());
}

export const useFight = (player: Player): void => useTries(today(player), 'fought', dailyFights());
