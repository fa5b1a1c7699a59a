import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { FriendType } from '#proxy/proto/FriendProto';
import { readJson } from '#runtime/readJson';
import { bringBack, DAY } from '../days';
import { type Amount, take } from '../entities';
import type { Player } from '../Player';
import { type Person, peopleOn, person } from '../people/index';
import { blocks, friendInfos, isNeighbour, isOpen, neighboursLike, own } from './bonds';
import { bookOf, isBetween } from './book';

/** So many at a time, of whom some are players like himself, if there are any. */
const [COUNT, PLAYERS] = [10, 5];
const MOST_REMEMBERED = 500;
/** Who hasn't come for so long won't answer. */
const GIVEN_UP = 14 * DAY;
/** As many as he may know already, and more. */
const MOST_KNOWN = 120;
/** Who is so many times as strong as the player suits him. */
const [WEAKEST, STRONGEST] = [0.4, 2];

/** Whether they have nothing to do with each other yet, and neither has blocked the other. */
function areStrangers(player: Player, other: Person): boolean {
  const { id } = other.role;
  const isKnown = id === player.id || bookOf(player).bonds.some(isBetween(player.id, id));
  return !isKnown && !blocks(player, id) && !blocks(other, player.id);
}

/** Strangers, other players first. Whoever wasn't shown yet, or not for the longest time, comes before the others. */
function choose(player: Player): void {
  const state = own(player);
  const mayAnswer = (other: Person) => isOpen(other) && other.role.seenDt > player.world.now - GIVEN_UP;
  const players = peopleOn(player)
    .filter((other) => !isNeighbour(other) && mayAnswer(other))
    .sort((a, b) => b.role.seenDt - a.role.seenDt);
  const neighbours = neighboursLike(player, WEAKEST, STRONGEST, MOST_KNOWN);
  const luck = new Map(neighbours.map((other) => [other, player.world.random()]));
  neighbours.sort((a, b) => (luck.get(a) ?? 0) - (luck.get(b) ?? 0));
  const next = (people: readonly Person[], count: number) =>
    people
      .filter((other) => areStrangers(player, other))
      .map(({ role }) => role.id)
      .sort((a, b) => state.shown.indexOf(a) - state.shown.indexOf(b))
      .slice(0, count);
  const chosen = next(players, PLAYERS);
  state.suggested = [...chosen, ...next(neighbours, COUNT - chosen.length)];
  const before = state.shown.filter((id) => !state.suggested.includes(id));
  state.shown = [...before, ...state.suggested].slice(-MOST_REMEMBERED);
}

export function suggestions(player: Player) {
  const state = own(player);
  if (!state.suggested.length) choose(player);
  const strangers = state.suggested.filter((id) => {
    const other = person(player.world, id);
    return other && areStrangers(player, other);
  });
  return {
    recommendList: friendInfos(player, strangers, FriendType.EFriendTypeStranger),
    lFreeDt: state.freeDt,
    refreshTimes: state.refreshes,
  };
}

/** Free of charge every few minutes. */
export function suggestOthers(player: Player) {
  const state = own(player);
  const { now } = player.world;
  bringBack(state, now, 'freeDt');
  const isFree = now >= state.freeDt + Number(ConstLO.get('FriendFreeRefreshInterval')?.constValue);
  const costs = readJson<readonly Triple[]>(ConstLO.get('FriendRefreshCosts')?.constValue);
  const clientCost = take(player, isFree ? [] : (costs as readonly Amount[]));
  if (isFree) state.freeDt = now;
  state.refreshes++;
  choose(player);
  return { ...suggestions(player), clientCost };
}
