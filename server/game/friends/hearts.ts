import {
  FriendGiftType,
  type FriendGoodsInfo_Friend_S2C,
  OperateFriendGoodP_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { dayOf, isCurrent } from '../days';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { everywhere, person, visitsOf } from '../people/index';
import type { World } from '../World';
import { asTimePasses } from '../world/index';
import { bookOf, friendsOf, type Heart } from './book';

const heartsOf = (world: World) => bookOf(everywhere(world)).hearts;
const keyOf = (from: number, to: number) => `${from}_${to}`;

const isToday = (world: World, heart: Heart | undefined) =>
  heart !== undefined && isCurrent(heart, 'day', dayOf(world.now));

/** Gives a friend the day's heart, once. The friend can take it at any time. */
export function giveHeart(world: World, from: number, to: number, dt = world.now): void {
  const hearts = heartsOf(world);
  const before = hearts[keyOf(from, to)];
  if (before && before.day >= dayOf(dt)) return;
  hearts[keyOf(from, to)] = { day: dayOf(dt) };
  const goodsInfo = goodsInfoOf(world, to, from);
  world.tell(to, new OperateFriendGoodP_Friend_S2C(), { goodsInfo });
}

/** Takes a friend's heart. Returns false without one. */
export function takeHeart(player: Player, from: number): boolean {
  const heart = heartsOf(player.world)[keyOf(from, player.id)];
  if (!heart || heart.isTaken) return false;
  heart.isTaken = true;
  return true;
}

/** The message about the hearts between a person and a friend. */
export function goodsInfoOf(world: World, id: number, friend: number): Plain<FriendGoodsInfo_Friend_S2C> {
  const hearts = heartsOf(world);
  const given = hearts[keyOf(id, friend)];
  const got = hearts[keyOf(friend, id)];
  const detail = {
    rewardType: FriendGiftType.Heart,
    hasToken: isToday(world, given),
    hasBeenToken: got !== undefined && (!got.isTaken || isToday(world, got)),
    hasReceived: got?.isTaken ?? false,
  };
  return { playerId: friend, detailList: [detail] };
}

/** Neighbours give the player a heart when they come online. */
asTimePasses((player, from, to) => {
  const { world, id } = player;
  for (const friend of friendsOf(player, id)) {
    const other = person(world, friend);
    const visit = other && visitsOf(other, from, to).at(-1);
    if (visit) giveHeart(world, friend, id, visit);
  }
});
