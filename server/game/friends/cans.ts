import { FriendCansLO } from '#config/table/friends';
import { CAN_LEVEL_TO_MODULEID } from '#core/constant/gameCodes';
import type { PetCanInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import { PetCanInfoP_Friend_S2C } from '#proxy/proto/FriendProto';
import { pickWeighted } from '#rules/draw/pick';
import { CAN_PAUSE } from '#rules/friends/cans';
import { isShortId } from '#rules/friends/shortId';
import { isNeighbour } from '../../accounts/Accounts';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import { everywhere, person } from '../people/index';
import { luckOf } from '../people/luck';
import { NEIGHBOURS, stageOf } from '../people/neighbours';
import type { World } from '../World';
import { bookOf, friendsOf, type KeptCan } from './book';

export const HOUR = 3600;
/** Seconds from one can to the next if no player takes it. A neighbour then holds it for the last part of that time. */
const CAN_INTERVAL = 5 * HOUR;
/** Minimum and maximum seconds until a neighbour takes it. */
const FREE_TIME = [1.5 * HOUR, 3.5 * HOUR] as const;
/** Seconds that a ripe can waits for the player who holds it. Then the owner's next one can appear. */
export const RIPE_TIME = 3 * DAY;
/** Number of random neighbours of whom the one nearest to the owner's stage takes the can. */
const CANDIDATES = 20;

/** The state of a person's can at one moment. Times are server time in seconds. */
interface Can {
  /** Level of the present can, or of the next one. */
  readonly level: number;
  /** When it appeared or will appear. */
  readonly upDt: number;
  /** Id of the person who holds it; 0 for none. */
  readonly holder: number;
  /** When it is ripe. */
  readonly openDt: number;
  /** Seconds from its capture until then. */
  readonly totalDt: number;
}

/** The feature whose team guards a can of this level. */
export const guardOf = (level: number): number => CAN_LEVEL_TO_MODULEID[level] ?? 0;

/** A person's can. Held by a neighbour it is opened when it is ripe; players have `RIPE_TIME` to open it. */
export function canOf(world: World, owner: number, at = world.now): Can {
  const kept = bookOf(everywhere(world)).cans[owner];
  if (!kept?.holder) return byClock(world, owner, at, kept);
  const { holder, openDt = 0, totalDt = 0, level, upDt } = kept;
  // The holder's account was lost.
  if (!person(world, holder)) return byClock(world, owner, at, { upDt, level });
  const isPlayer = !isNeighbour(holder);
  if (at >= openDt + (isPlayer ? RIPE_TIME : 0)) {
    return byClock(world, owner, at, { upDt: openDt + (isPlayer ? RIPE_TIME : CAN_PAUSE), level: 0 });
  }
  return { level, upDt, holder, openDt, totalDt };
}

/** A can that no player holds, derived from the clock. */
function byClock(world: World, owner: number, at: number, kept: KeptCan | undefined): Can {
  const first = kept?.upDt ?? -Math.floor(luckOf('can', owner) * CAN_INTERVAL);
  const upDt = first + Math.max(0, Math.floor((at - first) / CAN_INTERVAL)) * CAN_INTERVAL;
  const level = (upDt === first && kept?.level) || levelOf(owner, upDt);
  const can = { level, upDt, holder: 0, openDt: 0, totalDt: 0 };
  const takenDt =
    upDt + FREE_TIME[0] + Math.floor(luckOf('taken', owner, upDt) * (FREE_TIME[1] - FREE_TIME[0]));
  const openDt = upDt + CAN_INTERVAL - CAN_PAUSE;
  if (at < takenDt) return can;
  if (at >= openDt) return { ...can, level: levelOf(owner, upDt + CAN_INTERVAL), upDt: upDt + CAN_INTERVAL };
  const holder = keeperOf(world, owner, upDt);
  return holder ? { ...can, holder, openDt, totalDt: openDt - takenDt } : can;
}

/** The neighbour who takes a can that no player has taken. */
function keeperOf(world: World, owner: number, dt: number): number {
  if (!isNeighbour(owner)) {
    const friends = friendsOf(everywhere(world), owner, dt).filter(isNeighbour);
    // The luckiest one stays the same when others leave.
    const luck = (id: number) => luckOf('keeper', owner, dt, id);
    return friends.reduce((best, id) => (luck(id) > luck(best) ? id : best), friends[0] ?? 0);
  }
  const first = owner - ((owner - 1) % NEIGHBOURS);
  const stage = (id: number) => stageOf(id, dt - (world.accounts.beganDt ?? dt));
  const apart = (id: number) => Math.abs(stage(id) - stage(owner));
  const candidates = Array.from({ length: CANDIDATES }, (_, i) => {
    return first + Math.floor(luckOf('keeper', owner, dt, i) * NEIGHBOURS);
  });
  return candidates.filter((id) => id !== owner).reduce((best, id) => (apart(id) < apart(best) ? id : best));
}

/** A random level, by the weights in the table. */
function levelOf(owner: number, upDt: number): number {
  const luck = luckOf('level', owner, upDt);
  return pickWeighted(FriendCansLO.store.getValues(), ({ weight }) => weight, luck)?.level ?? 0;
}

/** The message about a can; undefined if an id doesn't fit into its field. */
export function canInfo(
  world: World,
  owner: number,
  at = world.now,
): Plain<PetCanInfo_Friend_S2C> | undefined {
  const { level, upDt: refreshDt, holder, openDt, totalDt } = canOf(world, owner, at);
  if (!isShortId(owner) || (holder && !isShortId(holder))) return undefined;
  return { playerId: owner, canInfo: { level, playerId: holder, openDt, refreshDt, totalDt } };
}

/** The cans that a person holds, with their owners' ids. */
export function heldBy(world: World, id: number, at = world.now): { owner: number; can: Can }[] {
  return Object.entries(bookOf(everywhere(world)).cans)
    .filter(([, { holder }]) => holder === id)
    .map(([owner]) => ({ owner: Number(owner), can: canOf(world, Number(owner), at) }))
    .filter(({ can }) => can.holder === id);
}

/** The message about the cans that a person holds. Here `playerId` is the owner. */
export const capCans = (world: World, id: number) =>
  heldBy(world, id).map(({ owner, can: { level, upDt: refreshDt, openDt, totalDt } }) => {
    return { level, playerId: owner, openDt, refreshDt, totalDt };
  });

/** Stores a can that a player has changed, and notifies its owner, the owner's friends and `others`. */
export function changeCan(world: World, owner: number, can: KeptCan, others: readonly number[] = []): void {
  bookOf(everywhere(world)).cans[owner] = can;
  const info = canInfo(world, owner);
  if (!info) return;
  for (const id of new Set([owner, ...friendsOf(everywhere(world), owner), ...others])) {
    world.tell(id, new PetCanInfoP_Friend_S2C(), { friendInfos: [info] });
  }
}
