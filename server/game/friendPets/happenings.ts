import { BattleOutcome } from '#proxy/proto/BattleProto';
import {
  NewMailP_FriendPet_S2C,
  type PetMailInfo_FriendPet_S2C,
  type PetReocrd_FriendPet_S2C,
  type RevengeInfo_FriendPet_S2C,
  WorkNewRecordP_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { PetMailStatus, PetMailType, PetRecordType } from '#proxy/proto/FriendProto';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import { latestOfEach } from '../latestOfEach';
import type { Player } from '../Player';
import { cardOf, person } from '../people/index';
import { publicCard } from '../publicCards';
import type { World } from '../World';
import { own } from './state';
import { bookOf, type Happening, tieOf } from './ties';

/** As long as their battles can be watched again. */
const KEPT = 7 * DAY;
const MOST = 1000;
/** In a box. */
const MOST_LETTERS = 50;

/** Of the others nobody writes. */
const letterKinds: Partial<Record<PetRecordType, PetMailType>> = {
  [PetRecordType.CatchPet1]: PetMailType.CatchPet1,
  [PetRecordType.CatchPet2]: PetMailType.CatchPet2,
  [PetRecordType.CatchPet3]: PetMailType.CatchPet1,
  [PetRecordType.Rebel]: PetMailType.Rebel,
  [PetRecordType.Release]: PetMailType.Release,
};

const partiesOf = ({ pet, master, other }: Happening) => [pet, master, ...(other ? [other] : [])];

/** Who has done it: the others read of it. */
const doerOf = ({ type, pet, master }: Happening) => (type === PetRecordType.Rebel ? pet : master);

export const hasWon = ({ result }: Happening): boolean => result === BattleOutcome.EBattleResultWin;

const nameOf = (world: World, id: number) => person(world, id)?.role.name ?? '';
const entity = (world: World, playerId: number) => ({ playerId, name: nameOf(world, playerId) });

export function recordOf(world: World, happening: Happening): Plain<PetReocrd_FriendPet_S2C> {
  const { type, result, dt, game, pet, master, other } = happening;
  return {
    type,
    result,
    dt,
    id: game ?? 0,

    pet: entity(world, pet),
    master: entity(world, master),
    other: other ? entity(world, other) : undefined,
  };
}

/** All that somebody has to do with, the newest first. */
export const happeningsOf = (world: World, id: number): Happening[] =>
  bookOf(world)
    .happenings.filter((each) => partiesOf(each).includes(id) && each.dt > world.now - KEPT)
    .sort((a, b) => b.dt - a.dt || b.id - a.id);

export const recordsBetween = (world: World, a: number, b: number, since: number) =>
  happeningsOf(world, a)
    .filter((each) => partiesOf(each).includes(b) && each.dt >= since)
    .map((each) => recordOf(world, each));

/** Keeps it, and tells those whom it concerns. */
export function note(world: World, news: Omit<Happening, 'id' | 'dt'> & { dt?: number }): void {
  const book = bookOf(world);
  const happening: Happening = { dt: world.now, ...news, id: ++book.lastId };
  const kept = book.happenings.filter(({ dt }) => dt > world.now - KEPT);
  book.happenings = latestOfEach([...kept, happening], MOST, partiesOf);
  const doer = doerOf(happening);
  for (const id of partiesOf(happening)) {
    if (id === doer) continue;
    const petRecords = [recordOf(world, happening)];
    world.tell(id, new WorkNewRecordP_FriendPet_S2C(), { playerId: doer, petRecords });
    const newMail = letterOf(world, happening, PetMailStatus.Unread);
    if (newMail) world.tell(id, new NewMailP_FriendPet_S2C(), { newMail });
  }
}

// --- letters ---

/** `reader`: he has opened it, and sees the teams of the others. */
function letterOf(
  world: World,
  happening: Happening,
  status: PetMailStatus,
  reader?: number,
): Plain<PetMailInfo_FriendPet_S2C> | undefined {
  const type = letterKinds[happening.type];
  if (!type) return undefined;
  const { id, result, dt, uuid, pet, master, other } = happening;
  const party = (playerId: number) => {
    const who = reader && playerId !== reader ? person(world, playerId) : undefined;
    return { ...entity(world, playerId), info: who && publicCard(who) };
  };
  return {
    uuid: String(id),
    type,
    result,
    status,
    battleUuid: uuid,
    sendTime: dt,
    expireTime: dt + KEPT,
    pet: party(pet),
    master: party(master),
    otherMaster: other ? party(other) : undefined,
  };
}

function lettersOf(player: Player): Happening[] {
  const { deleted } = own(player);
  return happeningsOf(player.world, player.id)
    .filter((each) => letterKinds[each.type] && doerOf(each) !== player.id && !deleted.includes(each.id))
    .slice(0, MOST_LETTERS);
}

const statusOf = (player: Player, { id }: Happening) =>
  own(player).read.includes(id) ? PetMailStatus.Read : PetMailStatus.Unread;

export const mailList = (player: Player): Plain<PetMailInfo_FriendPet_S2C>[] =>
  lettersOf(player).flatMap((each) => letterOf(player.world, each, statusOf(player, each)) ?? []);

/** Those of a box that are meant by a name; the empty one means all. */
const meant = (player: Player, uuid: string) =>
  lettersOf(player).filter(({ id }) => !uuid || String(id) === uuid);

/** Marks them, and forgets those that are gone. */
function mark(player: Player, list: 'read' | 'deleted', letters: readonly Happening[]): void {
  const known = new Set(happeningsOf(player.world, player.id).map(({ id }) => id));
  const marked = new Set([...own(player)[list], ...letters.map(({ id }) => id)]);
  own(player)[list] = [...marked].filter((id) => known.has(id));
}

/** Answers a single one as a whole. */
export function readMail(player: Player, uuid: string): Plain<PetMailInfo_FriendPet_S2C> | undefined {
  const letters = meant(player, uuid);
  mark(player, 'read', letters);
  return uuid && letters[0] ? letterOf(player.world, letters[0], PetMailStatus.Read, player.id) : undefined;
}

/** Nobody is asked whether he is sure, so of all letters only those go that he has read. */
export function deleteMail(player: Player, uuid: string): string[] {
  const isGone = (letter: Happening) => uuid !== '' || statusOf(player, letter) === PetMailStatus.Read;
  const letters = meant(player, uuid).filter(isGone);
  mark(player, 'deleted', letters);
  return letters.map(({ id }) => String(id));
}

// --- revenge ---

/** Who has taken a pet from the player, until he has it back or has caught the robber. */
export function revengeInfos({ world, id }: Player): Plain<RevengeInfo_FriendPet_S2C>[] {
  const all = happeningsOf(world, id).filter(hasWon);
  const isPaidBack = ({ master, pet, dt }: Happening) =>
    tieOf(world, pet)?.master === id ||
    all.some((each) => each.master === id && each.dt >= dt && [master, pet].includes(each.pet));
  return all
    .filter((each) => each.type === PetRecordType.CatchPet2 && each.other === id && !isPaidBack(each))
    .flatMap((each) => {
      const robber = person(world, each.master);
      return robber ? [{ baseInfo: cardOf(robber), dt: each.dt, pet: entity(world, each.pet) }] : [];
    });
}
