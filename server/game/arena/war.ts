import { constAmounts, constNumber } from '#config/constants';
import { BattleType } from '#proxy/proto/BattleProto';
import { ArenaZone, Feature } from '#proxy/proto/CommonProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { FIRST_SCORE, PROMOTED_SHARE, pointsApart, RELEGATED_SHARE } from '#rules/arena/points';
import { gameServers } from '../../channel';
import { adventureOf } from '../adventure/state';
import { isCurrent } from '../days';
import type { Player } from '../Player';
import { part } from '../part';
import { everywhere, type Person, peopleOn, person, visitsOf } from '../people/index';
import { luckOf } from '../people/luck';
import { rankReward } from '../rankings/rankRewards';
import { DailyTries } from '../tries/DailyTries';
import type { World } from '../World';
import { earlierPeriod, type Period, periodAt, sendMail, shared, WEEKS } from '../world/index';
import { Arena, type ArenaRules, newBook, type Rival } from './Arena';
import { seasonArena } from './season';

export const serverArenaOf = part('ServerArena', () => ({
  /** Ids of the opponents offered. */
  offers: [] as readonly number[],
  /** The last week that was started for the player. */
  week: 0,
  /** Whether the player takes part in that week. */
  isIn: false,
}));

const wars = shared(
  'ServerArena',
  () => ({
    ...newBook(),
    week: 0,
    members: [] as number[],
    /** Zones by player id. Kept for players who have dropped out, too, in case they return. */
    zones: {} as Record<number, ArenaZone>,
  }),
  (saved) => {
    // Older versions sent a war's prizes at the end of its week, also if the next one hadn't begun.
    const old = saved as { isOver?: boolean };
    if (old.isOver) saved.members = [];
    delete old.isOver;
  },
);

const rules: ArenaRules = {
  type: BattleType.EBattleTypeServerArena,
  feature: Feature.ServerArena,
  bookOf: wars,
  stateOf: serverArenaOf,
};

/** Number of participants from each game server. */
export const placesOfWar = (): number => constNumber('ServerArenaServerPlayerNum');

/** Number of visits that a neighbour makes in a week. */
const WEEKLY_VISITS = 14;
/** Difference in points between a neighbour's luckiest and unluckiest week. */
const LUCK_RANGE = 60;

/** Shares of the first ranking that end the peak zone and the master zone, when the first war assigns the zones. */
const [PEAK_END, MASTER_END] = [1 / 7, 3 / 7];

/** This week's war. A new one ends the last, and takes the best of all servers' arenas, all with the same points. */
function warOf(world: World) {
  const war = wars(everywhere(world));
  const week = periodAt(WEEKS, world.now);
  if (isCurrent(war, 'week', week.number)) return war;
  endWar(world, earlierPeriod(WEEKS, week, war.week));
  const best = gameServers.flatMap(({ id }) =>
    seasonArena({ world, server: id }).standings.slice(0, placesOfWar()),
  );
  const isNew = !war.week;
  best.sort((a, b) => b.score - a.score);
  for (const [place, { person: who }] of best.entries()) {
    const share = place / best.length;
    const start =
      !isNew || share >= MASTER_END
        ? ArenaZone.Normal
        : share >= PEAK_END
          ? ArenaZone.Master
          : ArenaZone.Peak;
    war.zones[who.role.id] ??= start;
  }
  const members = best.map(({ person: who }) => who.role.id);
  return Object.assign(war, { week: week.number, gains: {}, members });
}

/** Prepares a new war in steps: working out the strength of thousands of neighbours at once would block requests. */
export function* prepareWar(world: World): Generator<void, void> {
  const { number } = periodAt(WEEKS, world.now);
  if (isCurrent(wars(everywhere(world)), 'week', number)) return;
  for (const who of peopleOn(everywhere(world))) {
    adventureOf(who);
    yield;
  }
}

/** Participants of a zone in a week. Neighbours gain points with their visits, by strength and luck. */
function rivalsIn(world: World, zone: ArenaZone, { number, start, end }: Period): Rival[] {
  const { members, zones } = wars(everywhere(world));
  const until = Math.min(world.now, end - 1);
  const people = members.filter((id) => zones[id] === zone).flatMap((id) => person(world, id, until) ?? []);
  const strength = (who: Person) => Math.log(Math.max(1, adventureOf(who).record));
  const usual = people.reduce((sum, who) => sum + strength(who), 0) / people.length;
  return people.map((who) => {
    // The square root makes the first visits of a week count most.
    const played = Math.sqrt(Math.min(1, visitsOf(who, start, until).length / WEEKLY_VISITS));
    const mood = (luckOf('war', number, who.role.id) - 0.5) * LUCK_RANGE;
    const gained = played * (pointsApart(Math.exp(strength(who) - usual)) + mood);
    return { person: who, score: FIRST_SCORE + Math.round(gained) };
  });
}

const arenaOf = (world: World, zone: ArenaZone, week: Period) =>
  new Arena(rules, everywhere(world), () => rivalsIn(world, zone, week));

/** The current ranking of a zone. */
export function zoneArena(world: World, zone: ArenaZone): Arena {
  warOf(world);
  return arenaOf(world, zone, periodAt(WEEKS, world.now));
}

/** A player's zone this week, or undefined if they don't take part. */
export function zoneOf({ world, role }: Person): ArenaZone | undefined {
  const { members, zones } = warOf(world);
  return members.includes(role.id) ? zones[role.id] : undefined;
}

/** Mails a participant the reward for their place in a zone, and tells them of a move to another one. */
function reward(who: Person, place: number, from: ArenaZone, to: ArenaZone): void {
  const list =
    from === ArenaZone.Peak ? RankingType.RankingTypeServerArenaPeak : RankingType.RankingTypeServerArena;
  sendMail(who, MailType.EMailTypeServerArenaRankRewards, rankReward(list, place), [place]);
  const gift = constAmounts('ServerArenaRiseReward');
  if (to > from) sendMail(who, MailType.EMailTypeServerArenaRise, gift);
  if (to < from) sendMail(who, MailType.EMailTypeServerArenaDemotion, []);
}

/** Sends the prizes of a war, and moves the best and the worst between the zones. */
function endWar(world: World, week: Period): void {
  const moves: [id: number, zone: ArenaZone][] = [];
  for (const zone of [ArenaZone.Normal, ArenaZone.Master, ArenaZone.Peak]) {
    const { standings } = arenaOf(world, zone, week);
    for (const [i, { person: who }] of standings.entries()) {
      const isUp = zone < ArenaZone.Peak && i < standings.length * PROMOTED_SHARE;
      const isDown = zone > ArenaZone.Normal && i >= standings.length * (1 - RELEGATED_SHARE);
      const next = zone + Number(isUp) - Number(isDown);
      moves.push([who.role.id, next]);
      reward(who, i + 1, zone, next);
    }
  }
  for (const [id, zone] of moves) wars(everywhere(world)).zones[id] = zone;
}

/** Starts a new week for a player, once. Returns whether they take part in it, and whether they did in the last one. */
export function newWeek(player: Player): { isIn: boolean; wasIn: boolean } | undefined {
  const state = serverArenaOf(player);
  const { number } = periodAt(WEEKS, player.world.now);
  if (isCurrent(state, 'week', number)) return undefined;
  const wasIn = state.isIn;
  const zone = zoneOf(player);
  Object.assign(state, { week: number, isIn: zone !== undefined });
  if (zone !== undefined) zoneArena(player.world, zone).renewOffers(player);
  return { isIn: state.isIn, wasIn };
}

/** For testing: lets a player of any rank take part. */
export function letIn(player: Player, zone = ArenaZone.Normal): void {
  const war = warOf(player.world);
  if (!war.members.includes(player.id)) war.members.push(player.id);
  war.zones[player.id] = zone;
  serverArenaOf(player).week = 0;
  newWeek(player);
}

export const warFights = new DailyTries(
  'ServerArena',
  () => constNumber('ServerArenaDailyChallengeCount', 1),
  { feature: Feature.ServerArena, most: () => constNumber('ServerArenaMaxDailyBuyCount', 10) },
);
