import { constNumber } from '#config/constants';
import { WarPhase } from '#proxy/proto/GuildProto';
import { isNeighbour } from '../../accounts/Accounts';
import { leaderOf } from '../guild/state';
import { luckOf } from '../people/luck';
import { type Acts, actsOf, addActs, type League, warGuild } from './league';
import { phaseOf, type RoundTimes } from './times';

export const ROADS = [1, 2, 3] as const;

/** Share of the adjusting phase within which all neighbours enrol. */
const ENROLMENT_SHARE = 0.8;
/** Index at which players join a road: second, so that they fight soon. */
const PLAYER_INDEX = 1;
/** Share of the adjusting phase after which a simulated leader lights a road. */
const LIGHT_SHARE = 0.5;

/** Maximum number of a guild's orders that are kept for a round. It has to exceed the number of members. */
const MAX_ORDERS = 100;

export const roadLimit = (): number => constNumber('GuildWarRoutePlayerLimit', 15);

/** Ids of a guild's fighters on its three roads at a moment of a round, in the order in which they fight. */
export function roadsOf(
  league: League,
  { roundNum, ...round }: RoundTimes,
  guildId: number,
  now: number,
): number[][] {
  const { startDt, endDt } = phaseOf({ roundNum, ...round }, WarPhase.Adjust);
  const { enrolled, orders } = actsOf(league, roundNum, guildId);
  const enrolmentTime = (id: number) =>
    startDt + Math.floor(luckOf('war', league.start, roundNum, id) * ENROLMENT_SHARE * (endDt - startDt));
  const neighbours = (warGuild(league.world, guildId)?.members ?? [])
    .filter(({ id, since }) => isNeighbour(id) && since <= enrolmentTime(id))
    .map(({ id }) => ({ id, dt: enrolmentTime(id) }));
  const events: Partial<(typeof orders)[number]> & { id: number; dt: number }[] = [
    ...neighbours,
    ...enrolled,
    ...orders,
  ];
  const roads: number[][] = ROADS.map(() => []);
  const isOrder = (event: object): event is (typeof orders)[number] => 'road' in event || 'place' in event;
  for (const event of events.filter(({ dt }) => dt <= now).sort((a, b) => a.dt - b.dt)) {
    const { id } = event;
    const from = roads.find((road) => road.includes(id));
    if (!isOrder(event)) {
      const road = roads.reduce((least, each) => (each.length < least.length ? each : least));
      road.splice(isNeighbour(id) ? road.length : PLAYER_INDEX, 0, id);
    } else if (from) {
      from.splice(from.indexOf(id), 1);
      const to = event.road ? roads[event.road - 1] : from;
      to.splice(event.place ? event.place - 1 : to.length, 0, id);
    }
  }
  return roads;
}

export type Order = Omit<Acts['orders'][number], 'dt'>;

/** Moves a member to another road, or to another place on the same one. */
export function giveOrder(league: League, round: RoundTimes, guildId: number, order: Order): void {
  const { now: dt } = league.world;
  addActs(league, round.roundNum, guildId, { orders: [{ ...order, dt }] });
  const { orders } = actsOf(league, round.roundNum, guildId);
  if (orders.length <= MAX_ORDERS) return;
  // Replaced by one order for each member's current place, which has the same result.
  const places = roadsOf(league, round, guildId, dt).flatMap((ids, road) =>
    ids.map((id, place) => ({ id, road: road + 1, place: place + 1, dt })),
  );
  orders.splice(0, orders.length, ...places);
}

/** The opponent's roads that a guild has lit. */
export function litRoads(league: League, round: RoundTimes, guildId: number, now: number): number[] {
  const { lights } = actsOf(league, round.roundNum, guildId);
  const guild = warGuild(league.world, guildId);
  if (lights.length || !guild || !isNeighbour(leaderOf(guild).id)) return lights.map(({ road }) => road);
  const { startDt, endDt } = phaseOf(round, WarPhase.Adjust);
  if (now < startDt + LIGHT_SHARE * (endDt - startDt)) return [];
  return [1 + Math.floor(luckOf('light', league.start, round.roundNum, guildId) * ROADS.length)];
}
