import type { BattleOutcome } from '#proxy/proto/BattleProto';
import type { PetRecordType, PetWorkEnd } from '#proxy/proto/FriendProto';
import { hasPets, workTime } from '#rules/friends/pets';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { own as adventureOf } from '../adventure/state';
import type { Amount } from '../entities';
import { person } from '../people/index';
import { luckOf } from '../people/luck';
import type { World } from '../World';
import { shared } from '../world/index';

/** Somebody works for somebody. */
export interface Tie {
  readonly master: number;
  /** Since when. */
  readonly dt: number;
  /** Up to then his master has had what he brought in. */
  paidDt: number;
}

/** Work that has ended, until whom it pays has taken his pay. */
export interface Work {
  readonly uuid: string;
  readonly to: number;
  readonly other: number;
  /** What he was. */
  readonly isMaster: boolean;
  readonly startDt: number;
  readonly endDt: number;
  readonly reason: PetWorkEnd;
  readonly pay: readonly Amount[];
}

/** What has happened between a pet, its master and others: records, letters, news and revenge all tell of it. */
export interface Happening {
  readonly id: number;
  readonly dt: number;
  readonly type: PetRecordType;
  readonly result: BattleOutcome;
  readonly pet: number;
  readonly master: number;
  /** Who has lost the pet, or has come to help it. */
  readonly other?: number;
  /** The game that the two have played. */
  readonly game?: number;
  /** The battle. */
  readonly uuid?: string;
}

const book = shared('FriendPets', () => ({
  /** By pet. Those between neighbours follow from the clock. */
  ties: {} as Record<number, Tie>,
  /** In which stretch of time a neighbour has become free, so that no other neighbour catches him in it. */
  freed: {} as Record<number, number>,
  works: [] as Work[],
  happenings: [] as Happening[],
  lastId: 0,
  /** Who likes which news, and of when they are. */
  likes: {} as Record<number, { readonly dt: number; readonly by: number[] }>,
}));

/** Masters and pets may live on different game servers. */
export const bookOf = (world: World) => book({ world, server: undefined });

/** Neighbours catch each other, too: of so many who live side by side one is the master of some of the others. */
const BLOCK = 5;
const CAUGHT = 0.45;
/** Nobody works for whoever has come less than so far as he has. */
const EQUAL = 0.8;

const stretchAt = (dt: number) => Math.floor(dt / workTime());

function tieByClock(world: World, id: number): Tie | undefined {
  const stretch = stretchAt(world.now);
  if (bookOf(world).freed[id] === stretch) return undefined;
  const first = id - ((id - 1) % BLOCK);
  const master = first + Math.floor(luckOf('pet master', first, stretch) * BLOCK);
  if (master === id || luckOf('pet', id, stretch) >= CAUGHT) return undefined;
  const [stage, masters] = [id, master].map((each) => {
    const who = person(world, each);
    return who ? adventureOf(who).section : 0;
  });
  if (!hasPets(stage) || !hasPets(masters) || masters < EQUAL * stage) return undefined;
  const dt = stretch * workTime();
  return { master, dt, paidDt: dt };
}

/** Whom somebody works for. */
export function tieOf(world: World, id: number): Tie | undefined {
  return bookOf(world).ties[id] ?? (id <= LAST_NEIGHBOUR ? tieByClock(world, id) : undefined);
}

/** Who works for somebody, the oldest first. */
export function petsOf(world: World, id: number): number[] {
  const caught = Object.entries(bookOf(world).ties)
    .filter(([pet, { master }]) => master === id && person(world, Number(pet)))
    .sort(([, a], [, b]) => a.dt - b.dt)
    .map(([pet]) => Number(pet));
  if (id > LAST_NEIGHBOUR) return caught;
  const first = id - ((id - 1) % BLOCK);
  const block = Array.from({ length: BLOCK }, (_, i) => first + i);
  return [...caught, ...block.filter((pet) => !caught.includes(pet) && tieOf(world, pet)?.master === id)];
}

export function tieTo(world: World, pet: number, master: number, dt = world.now): void {
  bookOf(world).ties[pet] = { master, dt, paidDt: dt };
}

/** Who is let go isn't caught by another neighbour at once. */
export function untie(world: World, pet: number): void {
  const { ties, freed } = bookOf(world);
  const stretch = stretchAt(world.now);
  delete ties[pet];
  for (const [id, before] of Object.entries(freed)) if (before !== stretch) delete freed[Number(id)];
  if (pet <= LAST_NEIGHBOUR) freed[pet] = stretch;
}
