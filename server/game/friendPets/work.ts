import {
  MasterChangeP_FriendPet_S2C,
  type PetInfo_FriendPet_S2C,
  WorkEndP_FriendPet_S2C,
  type WorkInfo_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetMasterP_Friend_S2C, PetWorkEnd } from '#proxy/proto/FriendProto';
import { MailType } from '#proxy/proto/MailProto';
import { workPay, workTime } from '#rules/friends/pets';
import { GOLD } from '#rules/growth/earnings';
import { isNeighbour } from '../../accounts/Accounts';
import { adventureOf } from '../adventure/state';
import { type Amount, asRecords } from '../entities';
import type { Plain } from '../handlers';
import { cardOf, person } from '../people/index';
import type { World } from '../World';
import { sendMail } from '../world/index';
import { recordsBetween } from './happenings';
import { bookOf, petsOf, type Tie, tieOf, tieTo, untie, type Work } from './ties';

/** Maximum number of a player's ended works whose pay is stored until it is claimed. That of older ones is mailed. */
const MAX_UNPAID = 50;

function payFor(world: World, pet: number, from: number, to: number, isMaster: boolean): Amount[] {
  const worker = person(world, pet);
  return worker ? workPay(adventureOf(worker).section, to - from, isMaster) : [];
}

/** What a pet has earned for its master since the work began. */
export const handedIn = (world: World, pet: number, { dt }: Tie): Amount[] =>
  payFor(world, pet, dt, world.now, true);

/** The message about a master or a pet, for the other side. */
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

/** A person's master and pets, for the friends' protocol. */
export const partnersOf = (world: World, id: number) => ({
  master: masterInfo(world, id),
  petPlayers: petInfos(world, id),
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

/** Ends a pet's work. Stores the pay for both sides and notifies them. */
export function endWork(world: World, pet: number, reason: PetWorkEnd, endDt = world.now): void {
  const tie = tieOf(world, pet);
  if (!tie) return;
  untie(world, pet);
  const book = bookOf(world);
  for (const isMaster of [true, false]) {
    const [to, other] = isMaster ? [tie.master, pet] : [pet, tie.master];
    if (isNeighbour(to)) continue;
    const pay = payFor(world, pet, isMaster ? tie.paidDt : tie.dt, endDt, isMaster);
    const work: Work = {
      uuid: `w${++book.lastId}`,
      to,
      other,
      isMaster,
      reason,
      startDt: tie.dt,
      endDt,
      // Even the shortest work brings one coin.
      pay: pay.length ? pay : [[...GOLD, 1]],
    };
    const otherWorks = book.works.filter((each) => each.to !== to);
    const unpaid = book.works.filter((each) => each.to === to);
    const who = person(world, to);
    if (who) {
      for (const { pay } of unpaid.slice(0, 1 - MAX_UNPAID)) sendMail(who, MailType.EMailTypeReward, pay);
    }
    book.works = [...otherWorks, ...unpaid.slice(1 - MAX_UNPAID), work];
    world.tell(to, new WorkEndP_FriendPet_S2C(), { workInfos: [workInfo(world, work)] });
    world.tell(to, new PetMasterP_Friend_S2C(), partnersOf(world, to));
  }
}

/** Gives a pet to a new master. Ends its work for the old one. */
export function beginWork(world: World, pet: number, master: number, dt = world.now): void {
  endWork(world, pet, PetWorkEnd.Rob, dt);
  tieTo(world, pet, master, dt);
  world.tell(pet, new MasterChangeP_FriendPet_S2C(), { master: masterInfo(world, pet) });
  for (const id of [pet, master]) world.tell(id, new PetMasterP_Friend_S2C(), partnersOf(world, id));
}

/** Ends all work whose time was up at `until`. */
export function endDueWork(world: World, until: number): void {
  for (const [pet, tie] of Object.entries(bookOf(world).ties)) {
    const endDt = tie.dt + workTime();
    if (endDt <= until) endWork(world, Number(pet), PetWorkEnd.WorkEnd, endDt);
  }
}

/** Returns the pay of ended works, and removes it from the stored pay. */
export function takePay(world: World, id: number, uuids: readonly string[]): Amount[] {
  const book = bookOf(world);
  const isTaken = ({ to, uuid }: Work) => to === id && uuids.includes(uuid);
  const pay = book.works.filter(isTaken).flatMap((work) => work.pay);
  book.works = book.works.filter((work) => !isTaken(work));
  return pay;
}

/** Returns a master's pay for a pet's work since the last payment. The work goes on. */
export function takeCurrentPay(world: World, pet: number, master: number): Amount[] {
  const tie = bookOf(world).ties[pet];
  if (tie?.master !== master) return [];
  const pay = payFor(world, pet, tie.paidDt, world.now, true);
  // Less than a whole coin is left for the next payment.
  if (pay.length) tie.paidDt = world.now;
  return pay;
}
