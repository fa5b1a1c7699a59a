import { ConstLO } from '#config/table/ConstLO';
import { WarPhase } from '#proxy/proto/GuildProto';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { leaderOf } from '../guild/state';
import { luckOf } from '../people/luck';
import { type Acts, act, actsOf, type League, warGuild } from './league';
import { phaseOf, type RoundTimes } from './times';

export const ROADS = [1, 2, 3] as const;

/** Neighbours enrol within so much of the time there is. */
const BUSY = 0.8;
/** Players who enrol stand in this place, so that they fight soon. */
const SECOND = 1;
/** So much of that time passes before neighbours who lead a guild send a light up. */
const LIT = 0.5;

/** Maximum number of a guild's orders that are kept for a round. It has to exceed the number of members. */
const MAX_ORDERS = 100;

export const roadLimit = (): number => Number(ConstLO.get('GuildWarRoutePlayerLimit')?.constValue) || 15;

/** Who stands on the three roads of a guild at that moment of a round, the first one first. */
export function roadsOf(
  league: League,
  { roundNum, ...round }: RoundTimes,
  guildId: number,
  now: number,
): number[][] {
  const { startDt, endDt } = phaseOf({ roundNum, ...round }, WarPhase.Adjust);
  const { enrolled, orders } = actsOf(league, roundNum, guildId);
  const comes = (id: number) =>
    startDt + Math.floor(luckOf('war', league.start, roundNum, id) * BUSY * (endDt - startDt));
  const neighbours = (warGuild(league.world, guildId)?.members ?? [])
    .filter(({ id, since }) => id <= LAST_NEIGHBOUR && since <= comes(id))
    .map(({ id }) => ({ id, dt: comes(id) }));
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
      road.splice(id > LAST_NEIGHBOUR ? SECOND : road.length, 0, id);
    } else if (from) {
      from.splice(from.indexOf(id), 1);
      const to = event.road ? roads[event.road - 1] : from;
      to.splice(event.place ? event.place - 1 : to.length, 0, id);
    }
  }
  return roads;
}

export type Order = Omit<Acts['orders'][number], 'dt'>;

/** Sends a member to another road, or to another place on his. */
export function giveOrder(league: League, round: RoundTimes, guildId: number, order: Order): void {
  const { now: dt } = league.world;
  act(league, round.roundNum, guildId, { orders: [{ ...order, dt }] });
  const { orders } = actsOf(league, round.roundNum, guildId);
  if (orders.length <= MAX_ORDERS) return;
  // One order for each member's present place says the same as all of them.
  const places = roadsOf(league, round, guildId, dt).flatMap((ids, road) =>
    ids.map((id, place) => ({ id, road: road + 1, place: place + 1, dt })),
  );
  orders.splice(0, orders.length, ...places);
}

/** The opponent's roads on which a light burns. */
export function litRoads(league: League, round: RoundTimes, guildId: number, now: number): number[] {
  const { lights } = actsOf(league, round.roundNum, guildId);
  const guild = warGuild(league.world, guildId);
  if (lights.length || !guild || leaderOf(guild).id > LAST_NEIGHBOUR) return lights.map(({ road }) => road);
  const { startDt, endDt } = phaseOf(round, WarPhase.Adjust);
  if (now < startDt + LIT * (endDt - startDt)) return [];
  return [1 + Math.floor(luckOf('light', league.start, round.roundNum, guildId) * ROADS.length)];
}
