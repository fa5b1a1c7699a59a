import type { BattleOutcome } from '#proxy/proto/BattleProto';
import type { PetRecordType, PetWorkEnd } from '#proxy/proto/FriendProto';
import { hasPets, workTime } from '#rules/friends/pets';
import { isNeighbour } from '../../accounts/Accounts';
import { adventureOf } from '../adventure/state';
import type { Amount } from '../entities';
import { bookOf as friendsBookOf } from '../friends/book';
import { everywhere, type Person, person } from '../people/index';
import { luckOf } from '../people/luck';
import type { World } from '../World';
import { shared } from '../world/index';

/** A pet's work for its master. */
export interface Tie {
  readonly master: number;
  /** When it began. */
  readonly dt: number;
  /** Time up to which the master has been paid. */
  paidDt: number;
}

/** Ended work with one side's pay, until it is claimed. */
export interface Work {
  readonly uuid: string;
  /** The person who is paid. */
  readonly to: number;
  /** The other side: the pet or the master. */
  readonly other: number;
  /** Whether the person paid was the master. */
  readonly isMaster: boolean;
  readonly startDt: number;
  readonly endDt: number;
  readonly reason: PetWorkEnd;
  readonly pay: readonly Amount[];
}

/** An event between a pet, its master and others. Records, letters, news and revenge are made from it. */
export interface Happening {
  readonly id: number;
  readonly dt: number;
  readonly type: PetRecordType;
  readonly result: BattleOutcome;
  readonly pet: number;
  readonly master: number;
  /** The former master who lost the pet, or the helper who fought for it. */
  readonly other?: number;
  /** Code of the game that the two have played. */
  readonly game?: number;
  /** Uuid of the battle. */
  readonly uuid?: string;
}

const book = shared(
  'FriendPets',
  () => ({
    /** Work by pet id. That between neighbours is derived from the clock instead. */
    ties: {} as Record<number, Tie>,
    /** Period in which a neighbour was freed, by id: no other neighbour catches them again in it. */
    freed: {} as Record<number, number>,
    works: [] as Work[],
    happenings: [] as Happening[],
    lastId: 0,
    /** Likes by the id of the news, with the time of the news. */
    likes: {} as Record<number, { readonly dt: number; readonly by: number[] }>,
  }),
  ({ ties }, world) => {
    // Older versions stored some masters among the friends, without work or pay. These pets begin to work now.
    const friends = friendsBookOf(everywhere(world)) as { masters?: Record<number, number> };
    for (const [pet, master] of Object.entries(friends.masters ?? {})) {
      if (ties[master]?.master === Number(pet)) continue;
      ties[Number(pet)] ??= { master, dt: world.now, paidDt: world.now };
    }
    delete friends.masters;
  },
);

/** One state for all game servers, as masters and pets may play on different ones. */
export const bookOf = (world: World) => book(everywhere(world));

/** Neighbours are grouped by this number of successive ids; one of a group is the master of some of the others. */
const GROUP_SIZE = 5;
/** Probability that another neighbour of the group is the master's pet. */
const PET_CHANCE = 0.45;
/** Minimum stage of a master, as a share of the pet's. */
const MIN_MASTER_STAGE = 0.8;

/** Number of the period, as long as a pet works, after which the ties between neighbours change. */
const periodOf = (dt: number) => Math.floor(dt / workTime());

function tieByClock(world: World, id: number): Tie | undefined {
  const period = periodOf(world.now);
  if (bookOf(world).freed[id] === period) return undefined;
  const first = id - ((id - 1) % GROUP_SIZE);
  const master = first + Math.floor(luckOf('pet master', first, period) * GROUP_SIZE);
  if (master === id || luckOf('pet', id, period) >= PET_CHANCE) return undefined;
  const [stage, masters] = [id, master].map((each) => {
    const who = person(world, each);
    return who ? adventureOf(who).section : 0;
  });
  if (!hasPets(stage) || !hasPets(masters) || masters < MIN_MASTER_STAGE * stage) return undefined;
  const dt = period * workTime();
  return { master, dt, paidDt: dt };
}

/** A person's work for their master, if there is one. */
export function tieOf(world: World, id: number): Tie | undefined {
  return bookOf(world).ties[id] ?? (isNeighbour(id) ? tieByClock(world, id) : undefined);
}

/** The person for whom another one works. Undefined if there is none, or if the account was lost. */
export const masterOf = (world: World, id: number): Person | undefined =>
  person(world, tieOf(world, id)?.master ?? 0);

/** Ids of a person's pets, those caught first at the beginning. */
export function petsOf(world: World, id: number): number[] {
  const caught = Object.entries(bookOf(world).ties)
    .filter(([pet, { master }]) => master === id && person(world, Number(pet)))
    .sort(([, a], [, b]) => a.dt - b.dt)
    .map(([pet]) => Number(pet));
  if (!isNeighbour(id)) return caught;
  const first = id - ((id - 1) % GROUP_SIZE);
  const group = Array.from({ length: GROUP_SIZE }, (_, i) => first + i);
  return [...caught, ...group.filter((pet) => !caught.includes(pet) && tieOf(world, pet)?.master === id)];
}

export function tieTo(world: World, pet: number, master: number, dt = world.now): void {
  bookOf(world).ties[pet] = { master, dt, paidDt: dt };
}

/** Ends a pet's work. A freed neighbour isn't caught by another one in the same period. */
export function untie(world: World, pet: number): void {
  const { ties, freed } = bookOf(world);
  const period = periodOf(world.now);
  delete ties[pet];
  for (const [id, before] of Object.entries(freed)) if (before !== period) delete freed[Number(id)];
  if (isNeighbour(pet)) freed[pet] = period;
}
