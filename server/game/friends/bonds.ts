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
import { isNeighbour } from '../../accounts/Accounts';
import { demand, ErrorCode } from '../../ErrorCode';
import { hasOpened } from '../adventure/state';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { part } from '../part';
import {
  answersAt,
  cardOf,
  momentsOf,
  type Person,
  peopleOn,
  peopleOnlineAt,
  person,
  type Realm,
  zealOf,
} from '../people/index';
import { vipOf } from '../recharge/vipOf';
import { deeds, setDeed } from '../tasks/deeds';
import { asTimePasses, mailOf } from '../world/index';
import { areFriends, type Bond, bookOf, friendsOf, isBetween } from './book';
import { canInfo } from './cans';

/** Number of friends and of friend requests that a new player starts with. */
const [FIRST_FRIENDS, FIRST_REQUESTS] = [12, 3];
/** Strength of these neighbours, as a factor of the player's. */
const [MIN_STRENGTH, MAX_STRENGTH] = [0.5, 1.5];
/** Of the first neighbours every n-th is a request. */
const REQUEST_STEP = (FIRST_FRIENDS + FIRST_REQUESTS) / FIRST_REQUESTS;

/** Seconds between later friend requests by neighbours. */
const REQUEST_INTERVAL = 2 * DAY;
/** Strength of neighbours who send these, as a factor of the player's. */
const REQUESTER_STRENGTH = [0.8, 1.25] as const;
/** Minimum eagerness of neighbours who send these, so that they keep up with the player. */
const MIN_ZEAL = 0.6;

/** Maximum number of a player's unanswered friend requests. A further one replaces the oldest. */
const MAX_PENDING = 100;

export const friendStateOf = part('Friend', () => ({
  hasBegun: false,
  /** Ids of the currently suggested friends. */
  suggested: [] as number[],
  /** Ids of all who were suggested, the latest last. */
  shown: [] as number[],
  /** When the suggestions were last renewed free of charge. */
  freeDt: 0,
  /** Number of times that the suggestions were renewed. */
  refreshes: 0,
  blocked: [] as number[],
  /** Ids of refused neighbours, who don't ask again. */
  refused: [] as number[],
}));

export const blocks = (player: Person, id: number): boolean =>
  [friendStateOf, mailOf].some((stateOf) => stateOf(player).blocked.includes(id));

export const friendInfo = (other: Person, relation: FriendType): Plain<FriendInfo_Friend_S2C> => ({
  baseInfo: cardOf(other),
  relation,
});

export const friendInfos = ({ world }: Realm, ids: readonly number[], relation: FriendType) =>
  ids.flatMap((id) => person(world, id) ?? []).map((other) => friendInfo(other, relation));

export const isOpen = (who: Person): boolean => hasOpened(who, Feature.Friend);

/** Number of friends that a person can still add. Neighbours have no limit. */
const roomOf = (who: Person): number =>
  isNeighbour(who.role.id)
    ? Number.POSITIVE_INFINITY
    : (VipLO.get(vipOf(who))?.friendMaxNum ?? 0) - friendsOf(who, who.role.id).length;

/** Whether all of these people can add a friend. */
const haveRoom = (...pair: readonly Person[]): boolean => pair.every((who) => roomOf(who) > 0);

/**
 * Neighbours between `least` and `most` times as strong as the player, the weakest first. If they are fewer than
 * `count`, the nearest others are added.
 */
export function neighboursLike(
  player: Player,
  least: number,
  most: number,
  count = 1,
  suits: (other: Person) => boolean = () => true,
): Person[] {
  const byDistance = peopleOn(player)
    .filter((other) => isNeighbour(other.role.id) && suits(other))
    .map((other) => {
      const strength = other.role.fightCap / Math.max(1, player.role.fightCap);
      return { other, strength, apart: Math.max(least / strength, strength / most, 1) };
    })
    .sort((a, b) => a.apart - b.apart);
  return byDistance
    .filter(({ apart }, place) => place < count || apart === 1)
    .sort((a, b) => a.strength - b.strength)
    .map(({ other }) => other);
}

/** Gives a player the first friends and friend requests, once friends are open to them. */
export function begin(player: Player): void {
  const state = friendStateOf(player);
  if (state.hasBegun || !isOpen(player)) return;
  state.hasBegun = true;
  const { bonds } = bookOf(player);
  const count = FIRST_FRIENDS + FIRST_REQUESTS;
  const like = neighboursLike(player, MIN_STRENGTH, MAX_STRENGTH, count);
  for (let i = 0; i < count; i++) {
    const from = like[Math.floor(((i + 0.5) * like.length) / count)].role.id;
    if (bonds.some(isBetween(from, player.id))) continue;
    bonds.push({ from, to: player.id, dt: player.world.now, isAgreed: (i + 1) % REQUEST_STEP !== 0 });
  }
}

/** Ids of those who wait for the player's answer to a friend request. */
export const applicantsOf = (player: Player): number[] =>
  bookOf(player)
    .bonds.filter(({ from, to, isAgreed }) => to === player.id && !isAgreed && person(player.world, from))
    .map(({ from }) => from);

/** Sends a friend request. If the other one has already sent one, they become friends. */
export function ask(player: Player, other: Person): void {
  const { bonds } = bookOf(player);
  const { id, world } = player;
  const to = other.role.id;
  demand(to !== id);
  demand(!areFriends(player, id, to), ErrorCode.AlreadyFriends);
  demand(!blocks(other, id), ErrorCode.Unwanted);
  const known = bonds.find(isBetween(id, to));
  const isAsked = known?.from === to;
  demand(haveRoom(player, ...(isAsked ? [other] : [])), ErrorCode.FriendsFull);
  if (isAsked) agree(player, known);
  else if (!known) {
    const unanswered = bonds.filter(({ from, isAgreed }) => from === id && !isAgreed);
    if (unanswered.length >= MAX_PENDING) bonds.splice(bonds.indexOf(unanswered[0]), 1);
    bonds.push({ from: id, to, dt: world.now });
    const requestInfo = friendInfo(player, FriendType.EFriendTypeApply);
    world.tell(to, new NewRequestP_Friend_S2C(), { requestInfo });
  }
  friendStateOf(player).suggested = friendStateOf(player).suggested.filter((suggested) => suggested !== to);
}

/** Accepts a friend request. */
export function accept(player: Player, id: number): void {
  const bond = bookOf(player).bonds.find(
    ({ from, to, isAgreed }) => from === id && to === player.id && !isAgreed,
  );
  const other = person(player.world, id);
  demand(bond && other);
  demand(haveRoom(player, other), ErrorCode.FriendsFull);
  agree(player, bond);
}

/** Accepts as many friend requests as possible. Refused with the reason if some remain. */
export function acceptAll(player: Player): void {
  const applicants = applicantsOf(player).flatMap((id) => person(player.world, id) ?? []);
  for (const other of applicants) if (haveRoom(player, other)) accept(player, other.role.id);
  demand(!applicantsOf(player).length, ErrorCode.FriendsFull);
}

/** Makes a request a friendship and notifies both. */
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

/** Refuses a friend request, or all for id 0. */
export function refuse(player: Player, id: number): void {
  const book = bookOf(player);
  const ends = ({ from, to, isAgreed }: Bond) => !isAgreed && to === player.id && (id === 0 || from === id);
  const state = friendStateOf(player);
  // A set, since real players may ask again and be refused again.
  state.refused = [...new Set([...state.refused, ...book.bonds.filter(ends).map(({ from }) => from)])];
  book.bonds = book.bonds.filter((bond) => !ends(bond));
}

/** Ends a friendship, if there is one, and notifies the other player. */
export function leave(player: Player, id: number): void {
  const book = bookOf(player);
  if (!areFriends(player, player.id, id)) return;
  book.bonds = book.bonds.filter((bond) => !isBetween(player.id, id)(bond));
  player.world.tell(id, new DelFriendP_Friend_S2C(), { friendId: player.id });
}

/** Neighbours of the player's strength send friend requests, as old friends fall behind. */
asTimePasses((player, from, to) => {
  const { world, id } = player;
  if (!friendStateOf(player).hasBegun) return;
  for (const { dt, luck } of momentsOf(
    `friend ${id}`,
    REQUEST_INTERVAL,
    Math.max(from, to - REQUEST_INTERVAL),
    to,
  )) {
    if (roomOf(player) <= 0 || applicantsOf(player).length >= FIRST_REQUESTS) return;
    const { bonds } = bookOf(player);
    const isStranger = ({ role }: Person) =>
      !friendStateOf(player).refused.includes(role.id) &&
      !blocks(player, role.id) &&
      !bonds.some(isBetween(role.id, id));
    const like = neighboursLike(
      player,
      ...REQUESTER_STRENGTH,
      1,
      (who) => zealOf(who) > MIN_ZEAL && isStranger(who),
    );
    const there = peopleOnlineAt(like, dt);
    const other = pickAny(there, luck);
    if (!other) return;
    bonds.push({ from: other.role.id, to: id, dt });
    const requestInfo = friendInfo(other, FriendType.EFriendTypeApply);
    world.tell(id, new NewRequestP_Friend_S2C(), { requestInfo });
  }
});

/** Neighbours accept the player's requests after a while. */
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
