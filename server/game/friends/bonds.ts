import { VipLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import {
  AgreeRequestP_Friend_S2C,
  DelFriendP_Friend_S2C,
  type FriendInfo_Friend_S2C,
  FriendType,
  NewRequestP_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { pickAny } from '#rules/draw/pick';
import { openingStage } from '#rules/growth/openings';
import { demand, ErrorCode } from '../../ErrorCode';
import { own as adventureOf } from '../adventure/state';
import { DAY } from '../days';
import { deeds, setDeed } from '../deeds';
import type { Plain } from '../handlers';
import { own as mailOf } from '../letters';
import type { Player } from '../Player';
import { part } from '../part';
import {
  answersAt,
  cardOf,
  momentsOf,
  type Person,
  peopleOn,
  person,
  type Realm,
  whoWasThere,
  zealOf,
} from '../people/index';
import { vipOf } from '../vipOf';
import { asTimePasses } from '../world/index';
import { areFriends, type Bond, bookOf, friendsOf, isBetween } from './book';
import { canInfo } from './cans';

/** Whom a newcomer finds, by how many times his own strength they have. */
const [FRIENDS, REQUESTS] = [12, 3];
const [WEAKEST, STRONGEST] = [0.5, 1.5];
/** Every so many of them only ask. */
const ASKS = (FRIENDS + REQUESTS) / REQUESTS;

/** Later on somebody who has caught up with him asks once in so many seconds, and plays so eagerly that he keeps up. */
const ASKED_EVERY = 2 * DAY;
const EQUAL = [0.8, 1.25] as const;
const EAGER = 0.6;

/** Applications of one player that nobody has answered yet. */
const MOST_ASKED = 100;

export const own = part('Friend', () => ({
  hasBegun: false,
  /** Who might become a friend. */
  suggested: [] as number[],
  /** All who were suggested, the last ones last. */
  shown: [] as number[],
  /** When others were suggested free of charge, in server seconds. */
  freeDt: 0,
  refreshes: 0,
  blocked: [] as number[],
  /** Neighbours whom he doesn't want as friends: they don't ask again. */
  refused: [] as number[],
}));

export const blocks = (player: Person, id: number): boolean =>
  [own, mailOf].some((list) => list(player).blocked.includes(id));

export const friendInfo = (other: Person, relation: FriendType): Plain<FriendInfo_Friend_S2C> => ({
  baseInfo: cardOf(other),
  relation,
});

export const friendInfos = ({ world }: Realm, ids: readonly number[], relation: FriendType) =>
  ids.flatMap((id) => person(world, id) ?? []).map((other) => friendInfo(other, relation));

export const isOpen = (who: Person): boolean => adventureOf(who).record >= openingStage(Feature.Friend);

export const isNeighbour = (who: Person): boolean => Number.isFinite(answersAt(who, who.world.now));

/** For so many more friends. Neighbours are everybody's. */
const roomOf = (who: Person): number =>
  isNeighbour(who)
    ? Number.POSITIVE_INFINITY
    : (VipLO.get(vipOf(who))?.friendMaxNum ?? 0) - friendsOf(who, who.role.id).length;

/** Whether they may become friends: it takes room with both. */
const haveRoom = (...pair: readonly Person[]): boolean => pair.every((who) => roomOf(who) > 0);

/** Neighbours so many times as strong as the player, or the nearest to that if they are too few. The weakest first. */
export function neighboursLike(
  player: Player,
  least: number,
  most: number,
  count = 1,
  suits: (other: Person) => boolean = () => true,
): Person[] {
  const near = peopleOn(player)
    .filter((other) => isNeighbour(other) && suits(other))
    .map((other) => {
      const strength = other.role.fightCap / Math.max(1, player.role.fightCap);
      return { other, strength, apart: Math.max(least / strength, strength / most, 1) };
    })
    .sort((a, b) => a.apart - b.apart);
  return near
    .filter(({ apart }, place) => place < count || apart === 1)
    .sort((a, b) => a.strength - b.strength)
    .map(({ other }) => other);
}

/** At his first visit a player is no stranger: some know him already, and others would like to. */
export function begin(player: Player): void {
  const state = own(player);
  if (state.hasBegun || !isOpen(player)) return;
  state.hasBegun = true;
  const { bonds } = bookOf(player);
  const count = FRIENDS + REQUESTS;
  const like = neighboursLike(player, WEAKEST, STRONGEST, count);
  for (let i = 0; i < count; i++) {
    const from = like[Math.floor(((i + 0.5) * like.length) / count)].role.id;
    if (bonds.some(isBetween(from, player.id))) continue;
    bonds.push({ from, to: player.id, dt: player.world.now, isAgreed: (i + 1) % ASKS !== 0 });
  }
}

/** Who waits for the player's answer. */
export const applicantsOf = (player: Player): number[] =>
  bookOf(player)
    .bonds.filter(({ from, to, isAgreed }) => to === player.id && !isAgreed && person(player.world, from))
    .map(({ from }) => from);

/** Whoever was asked himself agrees by asking back. */
export function ask(player: Player, other: Person): void {
  const { bonds } = bookOf(player);
  const { id, world } = player;
  const to = other.role.id;
  demand(to !== id && !areFriends(player, id, to));
  demand(!blocks(other, id), ErrorCode.Unwanted);
  const known = bonds.find(isBetween(id, to));
  const isAsked = known?.from === to;
  demand(haveRoom(player, ...(isAsked ? [other] : [])), ErrorCode.FriendsFull);
  if (isAsked) agree(player, known);
  else if (!known) {
    demand(bonds.filter(({ from, isAgreed }) => from === id && !isAgreed).length < MOST_ASKED);
    bonds.push({ from: id, to, dt: world.now });
    const requestInfo = friendInfo(player, FriendType.EFriendTypeApply);
    world.tell(to, new NewRequestP_Friend_S2C(), { requestInfo });
  }
  own(player).suggested = own(player).suggested.filter((suggested) => suggested !== to);
}

/** The player agrees to be a friend of who has asked him. */
export function accept(player: Player, id: number): void {
  const bond = bookOf(player).bonds.find(
    ({ from, to, isAgreed }) => from === id && to === player.id && !isAgreed,
  );
  const other = person(player.world, id);
  demand(bond && other);
  demand(haveRoom(player, other), ErrorCode.FriendsFull);
  agree(player, bond);
}

/** All for whom there is room; the others go on waiting, and he is told why. */
export function acceptAll(player: Player): void {
  const applicants = applicantsOf(player).flatMap((id) => person(player.world, id) ?? []);
  for (const other of applicants) if (haveRoom(player, other)) accept(player, other.role.id);
  demand(!applicantsOf(player).length, ErrorCode.FriendsFull);
}

/** Both hear of it. */
function agree({ world }: Realm, bond: Bond): void {
  Object.assign(bond, { isAgreed: true, dt: world.now });
  const pair = [person(world, bond.from), person(world, bond.to)];
  for (const [place, friend] of pair.entries()) {
    const other = pair[1 - place];
    if (!friend || !other) continue;
    world.tell(friend.role.id, new AgreeRequestP_Friend_S2C(), {
      friendInfo: friendInfo(other, FriendType.EFriendTypeNormal),
      petCanInfo: canInfo(world, other.role.id),
    });
  }
}

/** 0: everybody who asks. */
export function refuse(player: Player, id: number): void {
  const book = bookOf(player);
  const ends = ({ from, to, isAgreed }: Bond) => !isAgreed && to === player.id && (id === 0 || from === id);
  const state = own(player);
  // Players may ask, and be refused, any number of times.
  state.refused = [...new Set([...state.refused, ...book.bonds.filter(ends).map(({ from }) => from)])];
  book.bonds = book.bonds.filter((bond) => !ends(bond));
}

/** The friendship ends for both. */
export function leave(player: Player, id: number): void {
  const book = bookOf(player);
  demand(areFriends(player, player.id, id));
  book.bonds = book.bonds.filter((bond) => !isBetween(player.id, id)(bond));
  player.world.tell(id, new DelFriendP_Friend_S2C(), { friendId: player.id });
}

/** Old friends fall behind, so others come to know him. */
asTimePasses((player, from, to) => {
  const { world, id } = player;
  if (!own(player).hasBegun) return;
  for (const { dt, luck } of momentsOf(`friend ${id}`, ASKED_EVERY, Math.max(from, to - ASKED_EVERY), to)) {
    if (roomOf(player) <= 0 || applicantsOf(player).length >= REQUESTS) return;
    const { bonds } = bookOf(player);
    const isStranger = ({ role }: Person) =>
      !own(player).refused.includes(role.id) &&
      !blocks(player, role.id) &&
      !bonds.some(isBetween(role.id, id));
    const like = neighboursLike(player, ...EQUAL, 1, (who) => zealOf(who) > EAGER && isStranger(who));
    const there = whoWasThere(like, dt);
    const other = pickAny(there, luck);
    if (!other) return;
    bonds.push({ from: other.role.id, to: id, dt });
    const requestInfo = friendInfo(other, FriendType.EFriendTypeApply);
    world.tell(id, new NewRequestP_Friend_S2C(), { requestInfo });
  }
});

/** Neighbours answer in their own time. */
asTimePasses((player, _from, to) => {
  const { bonds } = bookOf(player);
  for (const bond of bonds) {
    if (bond.from !== player.id || bond.isAgreed) continue;
    const other = person(player.world, bond.to);
    if (other && answersAt(other, bond.dt) <= to && roomOf(player) > 0) agree(player, bond);
  }
  const count = friendsOf(player, player.id).length;
  if (deeds(player, TaskDeed.FriendNum) !== count) setDeed(player, TaskDeed.FriendNum, count);
});
