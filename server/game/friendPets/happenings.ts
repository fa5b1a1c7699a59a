import { BattleOutcome } from '#proxy/proto/BattleProto';
import {
  NewMailP_FriendPet_S2C,
  type PetMailInfo_FriendPet_S2C,
  type PetReocrd_FriendPet_S2C,
  type RevengeInfo_FriendPet_S2C,
  WorkNewRecordP_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { PetMailStatus, PetMailType, PetRecordType } from '#proxy/proto/FriendProto';
import { latestOfEach, RECORD_LIFETIME, recentOf } from '../battles/latestOfEach';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, person } from '../people/index';
import { publicCard } from '../people/publicCards';
import type { World } from '../World';
import { petStateOf } from './state';
import { bookOf, type Happening, tieOf } from './ties';

const MAX_RECORDS = 1000;
/** Letters per mailbox. */
const MAX_LETTERS = 50;

/** Letters by the event that they report. Other events send none. */
const letterKinds: Partial<Record<PetRecordType, PetMailType>> = {
  [PetRecordType.CatchPet1]: PetMailType.CatchPet1,
  [PetRecordType.CatchPet2]: PetMailType.CatchPet2,
  [PetRecordType.CatchPet3]: PetMailType.CatchPet1,
  [PetRecordType.Rebel]: PetMailType.Rebel,
  [PetRecordType.Release]: PetMailType.Release,
};

const partiesOf = ({ pet, master, other }: Happening) => [pet, master, ...(other ? [other] : [])];

/** The person who acted, whom the news praises after a victory. The others concerned get a letter. */
export const doerOf = ({ type, pet, master, other }: Happening): number =>
  type === PetRecordType.Rebel ? pet : type === PetRecordType.AskHelp ? (other ?? pet) : master;

export const hasWon = ({ result }: Pick<Happening, 'result'>): boolean =>
  result === BattleOutcome.EBattleResultWin;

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

/** The events that concern a person, the newest first. */
export const happeningsOf = (world: World, id: number): Happening[] =>
  recentOf(bookOf(world).happenings, world.now)
    .filter((each) => partiesOf(each).includes(id))
    .sort((a, b) => b.dt - a.dt || b.id - a.id);

export const recordsBetween = (world: World, a: number, b: number, since: number) =>
  happeningsOf(world, a)
    .filter((each) => partiesOf(each).includes(b) && each.dt >= since)
    .map((each) => recordOf(world, each));

/** An event to be recorded. `dt`: by default it happens now. */
export type NewHappening = Omit<Happening, 'id' | 'dt'> & { readonly dt?: number };

/** Records an event. The pet and its master are sent the record, and all but the one who acted get a letter. */
export function note(world: World, news: NewHappening): void {
  const book = bookOf(world);
  const happening: Happening = { dt: world.now, ...news, id: ++book.lastId };
  const recent = recentOf(book.happenings, world.now);
  book.happenings = latestOfEach([...recent, happening], MAX_RECORDS, partiesOf);
  const { pet, master } = happening;
  const petRecords = [recordOf(world, happening)];
  world.tell(pet, new WorkNewRecordP_FriendPet_S2C(), { playerId: master, petRecords });
  world.tell(master, new WorkNewRecordP_FriendPet_S2C(), { playerId: pet, petRecords });
  const newMail = letterOf(world, happening, PetMailStatus.Unread);
  for (const id of partiesOf(happening)) {
    if (newMail && id !== doerOf(happening)) world.tell(id, new NewMailP_FriendPet_S2C(), { newMail });
  }
}

// --- letters ---

/** The letter about an event. With `reader`, who has opened it, it includes the others' teams. */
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
    expireTime: dt + RECORD_LIFETIME,
    pet: party(pet),
    master: party(master),
    otherMaster: other ? party(other) : undefined,
  };
}

function lettersOf(player: Player): Happening[] {
  const { deleted } = petStateOf(player);
  return happeningsOf(player.world, player.id)
    .filter((each) => letterKinds[each.type] && doerOf(each) !== player.id && !deleted.includes(each.id))
    .slice(0, MAX_LETTERS);
}

const statusOf = (player: Player, { id }: Happening) =>
  petStateOf(player).read.includes(id) ? PetMailStatus.Read : PetMailStatus.Unread;

export const mailList = (player: Player): Plain<PetMailInfo_FriendPet_S2C>[] =>
  lettersOf(player).flatMap((each) => letterOf(player.world, each, statusOf(player, each)) ?? []);

/** A player's letters with this uuid; all for an empty one. */
const lettersWith = (player: Player, uuid: string) =>
  lettersOf(player).filter(({ id }) => !uuid || String(id) === uuid);

/** Marks letters as read or deleted, and forgets the marks of expired ones. */
function mark(player: Player, list: 'read' | 'deleted', letters: readonly Happening[]): void {
  const known = new Set(happeningsOf(player.world, player.id).map(({ id }) => id));
  const marked = new Set([...petStateOf(player)[list], ...letters.map(({ id }) => id)]);
  petStateOf(player)[list] = [...marked].filter((id) => known.has(id));
}

/** Marks letters as read. A single one is returned with all details. */
export function readMail(player: Player, uuid: string): Plain<PetMailInfo_FriendPet_S2C> | undefined {
  const letters = lettersWith(player, uuid);
  mark(player, 'read', letters);
  return uuid && letters[0] ? letterOf(player.world, letters[0], PetMailStatus.Read, player.id) : undefined;
}

/** Deletes one letter, or all that were read: the client asks for no confirmation, so unread ones stay. */
export function deleteMail(player: Player, uuid: string): string[] {
  const isDeletable = (letter: Happening) => uuid !== '' || statusOf(player, letter) === PetMailStatus.Read;
  const letters = lettersWith(player, uuid).filter(isDeletable);
  mark(player, 'deleted', letters);
  return letters.map(({ id }) => String(id));
}

// --- revenge ---

/** Those who have taken a pet from the player, unless the player has it back or has caught the robber since. */
export function revengeInfos({ world, id }: Player): Plain<RevengeInfo_FriendPet_S2C>[] {
  const wonFights = happeningsOf(world, id).filter(hasWon);
  const isPaidBack = ({ master, pet, dt }: Happening) =>
    tieOf(world, pet)?.master === id ||
    wonFights.some((each) => each.master === id && each.dt >= dt && [master, pet].includes(each.pet));
  return wonFights
    .filter((each) => each.type === PetRecordType.CatchPet2 && each.other === id && !isPaidBack(each))
    .flatMap((each) => {
      const robber = person(world, each.master);
      return robber ? [{ baseInfo: cardOf(robber), dt: each.dt, pet: entity(world, each.pet) }] : [];
    });
}
