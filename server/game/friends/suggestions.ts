import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { FriendType } from '#proxy/proto/FriendProto';
import { readJson } from '#runtime/readJson';
import { type Amount, take } from '../entities';
import type { Player } from '../Player';
import { peopleOn } from '../people/index';
import { friendInfos, isNeighbour, neighboursLike, own } from './bonds';
import { bookOf, isBetween } from './book';

const COUNT = 10;
/** As many as he may know already, and more. */
const MOST_KNOWN = 120;
/** Who is so many times as strong as the player suits him. */
const [WEAKEST, STRONGEST] = [0.4, 2];

/** Strangers, other players first, and none of those who were suggested before. */
function choose(player: Player): void {
  const state = own(player);
  const { bonds } = bookOf(player);
  const isStranger = (id: number) => id !== player.id && !bonds.some(isBetween(player.id, id));
  const players = peopleOn(player).filter((other) => !isNeighbour(other));
  const neighbours = neighboursLike(player, WEAKEST, STRONGEST, MOST_KNOWN);
  const luck = new Map(neighbours.map((other) => [other, player.world.random()]));
  neighbours.sort((a, b) => (luck.get(a) ?? 0) - (luck.get(b) ?? 0));
  const strangers = [...players, ...neighbours].map(({ role }) => role.id).filter(isStranger);
  const fresh = strangers.filter((id) => !state.suggested.includes(id));
  state.suggested = (fresh.length < COUNT ? strangers : fresh).slice(0, COUNT);
}

export function suggestions(player: Player) {
  const state = own(player);
  if (!state.suggested.length) choose(player);
  const { bonds } = bookOf(player);
  const strangers = state.suggested.filter((id) => !bonds.some(isBetween(player.id, id)));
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
  const isFree = now >= state.freeDt + Number(ConstLO.get('FriendFreeRefreshInterval')?.constValue);
  const costs = readJson<readonly Triple[]>(ConstLO.get('FriendRefreshCosts')?.constValue);
  const clientCost = take(player, isFree ? [] : (costs as readonly Amount[]));
  if (isFree) state.freeDt = now;
  state.refreshes++;
  choose(player);
  return { ...suggestions(player), clientCost };
}
