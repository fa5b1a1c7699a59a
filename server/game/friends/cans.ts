import { FriendCansLO } from '#config/table/friends';
import { CAN_LEVEL_TO_MODULEID } from '#core/constant/gameCodes';
import type { PetCanInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import { PetCanInfoP_Friend_S2C } from '#proxy/proto/FriendProto';
import { pickAny, pickWeighted } from '#rules/draw/pick';
import { CAN_PAUSE } from '#rules/friends/cans';
import { isShortId } from '#rules/friends/shortId';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { bringBack, DAY } from '../days';
import type { Plain } from '../handlers';
import { person } from '../people/index';
import { luckOf } from '../people/luck';
import { NEIGHBOURS, stageOf } from '../people/neighbours';
import type { World } from '../World';
import { bookOf, friendsOf, type KeptCan } from './book';

export const HOUR = 3600;
/** From one can to the next where no player comes by: it lies there for a while, and then a neighbour holds it. */
const ROUND = 5 * HOUR;
const FREE = [1.5 * HOUR, 3.5 * HOUR] as const;
/** A ripe can waits so long for the player who holds it. Its owner's next one shall come up some day. */
export const WAITS = 3 * DAY;
/** Of so many neighbours the one who has come about as far as a can's owner looks after it. */
const TRIED = 20;

/** Somebody's can at one moment, with times in server seconds. */
export interface Can {
  /** Of the can that is there, or of the next one. */
  readonly level: number;
  /** Since when it is there, or when it will be. */
  readonly upDt: number;
  /** 0: nobody. */
  readonly holder: number;
  readonly openDt: number;
  readonly totalDt: number;
}

/** The feature whose team guards a can of this level. */
export const guardOf = (level: number): number => CAN_LEVEL_TO_MODULEID[level] ?? 0;

const realm = (world: World) => ({ world, server: undefined });

/** The can of anybody. Players who hold one decide themselves when it is opened, as long as they come. */
export function canOf(world: World, owner: number, at = world.now): Can {
  const kept = bookOf(realm(world)).cans[owner];
  if (kept) bringBack(kept, world.now, 'upDt', 'openDt');
  if (!kept?.holder) return byClock(world, owner, at, kept);
  const { holder, openDt = 0, totalDt = 0, level, upDt } = kept;
  // Whoever has lost his account has let go of it, too.
  if (!person(world, holder)) return byClock(world, owner, at, { upDt, level });
  const isPlayer = holder > LAST_NEIGHBOUR;
  if (at >= openDt + (isPlayer ? WAITS : 0)) {
    return byClock(world, owner, at, { upDt: openDt + (isPlayer ? WAITS : CAN_PAUSE), level: 0 });
  }
  return { level, upDt, holder, openDt, totalDt };
}

function byClock(world: World, owner: number, at: number, kept: KeptCan | undefined): Can {
  const first = kept?.upDt ?? -Math.floor(luckOf('can', owner) * ROUND);
  const upDt = first + Math.max(0, Math.floor((at - first) / ROUND)) * ROUND;
  const level = (upDt === first && kept?.level) || levelOf(owner, upDt);
  const can = { level, upDt, holder: 0, openDt: 0, totalDt: 0 };
  const takenDt = upDt + FREE[0] + Math.floor(luckOf('taken', owner, upDt) * (FREE[1] - FREE[0]));
  const openDt = upDt + ROUND - CAN_PAUSE;
  if (at < takenDt) return can;
  if (at >= openDt) return { ...can, level: levelOf(owner, upDt + ROUND), upDt: upDt + ROUND };
  const holder = keeperOf(world, owner, upDt);
  return holder ? { ...can, holder, openDt, totalDt: openDt - takenDt } : can;
}

/** Which neighbour takes a can that nobody else has wanted. */
function keeperOf(world: World, owner: number, dt: number): number {
  if (owner > LAST_NEIGHBOUR) {
    const friends = friendsOf(realm(world), owner).filter((id) => id <= LAST_NEIGHBOUR);
    return pickAny(friends, luckOf('keeper', owner, dt)) ?? 0;
  }
  const first = owner - ((owner - 1) % NEIGHBOURS);
  const stage = (id: number) => stageOf(id, dt - (world.accounts.beganDt ?? dt));
  const apart = (id: number) => Math.abs(stage(id) - stage(owner));
  const some = Array.from({ length: TRIED }, (_, i) => {
    return first + Math.floor(luckOf('keeper', owner, dt, i) * NEIGHBOURS);
  });
  return some.filter((id) => id !== owner).reduce((best, id) => (apart(id) < apart(best) ? id : best));
}

/** As likely as the weights of the levels say. */
export function levelOf(owner: number, upDt: number): number {
  const luck = luckOf('level', owner, upDt);
  return pickWeighted(FriendCansLO.store.getValues(), ({ weight }) => weight, luck)?.level ?? 0;
}

/** As clients know it. Nothing where an id doesn't fit into its field. */
export function canInfo(
  world: World,
  owner: number,
  at = world.now,
): Plain<PetCanInfo_Friend_S2C> | undefined {
  const { level, upDt: refreshDt, holder, openDt, totalDt } = canOf(world, owner, at);
  if (!isShortId(owner) || (holder && !isShortId(holder))) return undefined;
  return { playerId: owner, canInfo: { level, playerId: holder, openDt, refreshDt, totalDt } };
}

/** What somebody holds, by owner. */
export function heldBy(world: World, id: number, at = world.now): { owner: number; can: Can }[] {
  return Object.entries(bookOf(realm(world)).cans)
    .filter(([, { holder }]) => holder === id)
    .map(([owner]) => ({ owner: Number(owner), can: canOf(world, Number(owner), at) }))
    .filter(({ can }) => can.holder === id);
}

/** The cans that somebody holds as he is told of them: here `playerId` is the owner. */
export const capCans = (world: World, id: number) =>
  heldBy(world, id).map(({ owner, can: { level, upDt: refreshDt, openDt, totalDt } }) => {
    return { level, playerId: owner, openDt, refreshDt, totalDt };
  });

/** Keeps what a player has done with a can, and tells all who see it. */
export function changeCan(world: World, owner: number, can: KeptCan, others: readonly number[] = []): void {
  bookOf(realm(world)).cans[owner] = can;
  const info = canInfo(world, owner);
  if (!info) return;
  for (const id of new Set([owner, ...friendsOf(realm(world), owner), ...others])) {
    world.tell(id, new PetCanInfoP_Friend_S2C(), { friendInfos: [info] });
  }
}
