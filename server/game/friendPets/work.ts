import {
  MasterChangeP_FriendPet_S2C,
  type PetInfo_FriendPet_S2C,
  WorkEndP_FriendPet_S2C,
  type WorkInfo_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetWorkEnd } from '#proxy/proto/FriendProto';
import { workPay, workTime } from '#rules/friends/pets';
import { GOLD } from '#rules/friends/treats';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { own as adventureOf } from '../adventure/state';
import { bringBack } from '../days';
import { type Amount, asRecords } from '../entities';
import type { Plain } from '../handlers';
import { cardOf, person } from '../people/index';
import type { World } from '../World';
import { recordsBetween } from './happenings';
import { bookOf, petsOf, type Tie, tieOf, tieTo, untie, type Work } from './ties';

/** Whoever never comes for his pay finds that of so many works. */
const MOST_UNPAID = 50;

function payFor(world: World, pet: number, from: number, to: number, isMaster: boolean): Amount[] {
  const worker = person(world, pet);
  return worker ? (workPay(adventureOf(worker).section, to - from, isMaster) as Amount[]) : [];
}

/** What somebody has brought to his master so far. */
export const handedIn = (world: World, pet: number, { dt }: Tie): Amount[] =>
  payFor(world, pet, dt, world.now, true);

/** A pet or a master, as the other one's client knows him. */
function partner(
  world: World,
  id: number,
  tie: Tie,
  reader: number,
): Plain<PetInfo_FriendPet_S2C> | undefined {
  const other = person(world, id);
  const { dt: catchDt, paidDt: lGotRewardDt } = tie;
  const petRecords = recordsBetween(world, id, reader, catchDt);
  return other && { baseInfo: cardOf(other), catchDt, lGotRewardDt, petRecords };
}

export function masterInfo(world: World, id: number): Plain<PetInfo_FriendPet_S2C> | undefined {
  const tie = tieOf(world, id);
  return tie && partner(world, tie.master, tie, id);
}

export const petInfos = (world: World, id: number): Plain<PetInfo_FriendPet_S2C>[] =>
  petsOf(world, id).flatMap((pet) => {
    const tie = tieOf(world, pet);
    return (tie && partner(world, pet, tie, id)) ?? [];
  });

function workInfo(world: World, work: Work): Plain<WorkInfo_FriendPet_S2C> {
  const other = person(world, work.other);
  const { uuid, startDt, endDt, reason, isMaster } = work;
  return {
    uuid,
    startDt,
    endDt,
    reason,
    identity: isMaster ? PetIdentity.Master : PetIdentity.Pet,
    baseInfo: other && cardOf(other),
    rewards: asRecords(work.pay),
  };
}

export const unpaidWorks = (world: World, id: number): Plain<WorkInfo_FriendPet_S2C>[] =>
  bookOf(world)
    .works.filter(({ to }) => to === id)
    .map((work) => workInfo(world, work));

/** Somebody's work ends. Both find their pay, and hear of it if they are there. */
export function endWork(world: World, pet: number, reason: PetWorkEnd, endDt = world.now): void {
  const tie = tieOf(world, pet);
  if (!tie) return;
  const book = bookOf(world);
  for (const isMaster of [true, false]) {
    const [to, other] = isMaster ? [tie.master, pet] : [pet, tie.master];
    if (to <= LAST_NEIGHBOUR) continue;
    const pay = payFor(world, pet, isMaster ? tie.paidDt : tie.dt, endDt, isMaster);
    const work: Work = {
      uuid: `w${++book.lastId}`,
      to,
      other,
      isMaster,
      reason,
      startDt: tie.dt,
      endDt,
      // However short it was, it ends with a payday.
      pay: pay.length ? pay : [[...GOLD, 1]],
    };
    const others = book.works.filter((each) => each.to !== to);
    const own = book.works.filter((each) => each.to === to);
    book.works = [...others, ...own.slice(1 - MOST_UNPAID), work];
    world.tell(to, new WorkEndP_FriendPet_S2C(), { workInfos: [workInfo(world, work)] });
  }
  untie(world, pet);
}

/** Somebody begins to work for another master. */
export function beginWork(world: World, pet: number, master: number, dt = world.now): void {
  endWork(world, pet, PetWorkEnd.Rob, dt);
  tieTo(world, pet, master, dt);
  world.tell(pet, new MasterChangeP_FriendPet_S2C(), { master: masterInfo(world, pet) });
}

/** Whose time was up by then, they go home. */
export function endDueWork(world: World, until: number): void {
  for (const [pet, tie] of Object.entries(bookOf(world).ties)) {
    bringBack(tie, world.now, 'dt', 'paidDt');
    const endDt = tie.dt + workTime();
    if (endDt <= until) endWork(world, Number(pet), PetWorkEnd.WorkEnd, endDt);
  }
}

/** Pays for works that have ended, each once. */
export function takePay(world: World, id: number, uuids: readonly string[]): Amount[] {
  const book = bookOf(world);
  const isTaken = ({ to, uuid }: Work) => to === id && uuids.includes(uuid);
  const pay = book.works.filter(isTaken).flatMap((work) => work.pay);
  book.works = book.works.filter((work) => !isTaken(work));
  return pay;
}

/** Pays a master for what a pet has brought in since he was last paid. It works on. */
export function takeCurrentPay(world: World, pet: number, master: number): Amount[] {
  const tie = bookOf(world).ties[pet];
  if (tie?.master !== master) return [];
  const pay = payFor(world, pet, tie.paidDt, world.now, true);
  // What isn't a whole coin yet stays for the next time.
  if (pay.length) tie.paidDt = world.now;
  return pay;
}
