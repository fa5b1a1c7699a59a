import { constAmounts, constNumber } from '#config/constants';
import { FriendType } from '#proxy/proto/FriendProto';
import { isNeighbour } from '../../accounts/Accounts';
import { CLOCK_TOLERANCE, DAY } from '../days';
import { take } from '../entities';
import type { Player } from '../Player';
import { type Person, peopleOn, person } from '../people/index';
import { blocks, friendInfos, friendStateOf, isOpen, neighboursLike } from './bonds';
import { bookOf, isBetween } from './book';

/** Number of suggested friends. */
const SUGGESTIONS = 10;
/** Maximum number of real players among them. */
const MAX_PLAYERS = 5;
/** Maximum number of remembered suggestions, which aren't repeated until all others were shown. */
const MAX_REMEMBERED = 500;
/** Seconds since a player's last visit after which they aren't suggested any more. */
const MAX_ABSENCE = 14 * DAY;
/** Minimum number of neighbours to choose from: more than a player can already have as friends. */
const MIN_CANDIDATES = 120;
/** Strength of suggested neighbours, as a factor of the player's. */
const [MIN_STRENGTH, MAX_STRENGTH] = [0.4, 2];

/** Whether there is neither a friendship nor a request between two people, and neither has blocked the other. */
function areStrangers(player: Player, other: Person): boolean {
  const { id } = other.role;
  const isKnown = id === player.id || bookOf(player).bonds.some(isBetween(player.id, id));
  return !isKnown && !blocks(player, id) && !blocks(other, player.id);
}

/** Draws new suggestions, real players first. Those never shown, or not for the longest time, are preferred. */
function choose(player: Player): void {
  const state = friendStateOf(player);
  const mayAnswer = (other: Person) => isOpen(other) && other.role.seenDt > player.world.now - MAX_ABSENCE;
  const players = peopleOn(player)
    .filter((other) => !isNeighbour(other.role.id) && mayAnswer(other))
    .sort((a, b) => b.role.seenDt - a.role.seenDt);
  const neighbours = neighboursLike(player, MIN_STRENGTH, MAX_STRENGTH, MIN_CANDIDATES);
  const luck = new Map(neighbours.map((other) => [other, player.world.random()]));
  neighbours.sort((a, b) => (luck.get(a) ?? 0) - (luck.get(b) ?? 0));
  const next = (people: readonly Person[], count: number) =>
    people
      .filter((other) => areStrangers(player, other))
      .map(({ role }) => role.id)
      .sort((a, b) => state.shown.indexOf(a) - state.shown.indexOf(b))
      .slice(0, count);
  const chosen = next(players, MAX_PLAYERS);
  state.suggested = [...chosen, ...next(neighbours, SUGGESTIONS - chosen.length)];
  const before = state.shown.filter((id) => !state.suggested.includes(id));
  state.shown = [...before, ...state.suggested].slice(-MAX_REMEMBERED);
}

export function suggestions(player: Player) {
  const state = friendStateOf(player);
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

/** Renews the suggestions. Free of charge every few minutes, else for a price. */
export function suggestOthers(player: Player) {
  const state = friendStateOf(player);
  const { now } = player.world;
  const interval = constNumber('FriendFreeRefreshInterval');
  const isFree = now + CLOCK_TOLERANCE >= state.freeDt + interval;
  const clientCost = take(player, isFree ? [] : constAmounts('FriendRefreshCosts'));
  if (isFree) state.freeDt = now;
  state.refreshes++;
  choose(player);
  return { ...suggestions(player), clientCost };
}
