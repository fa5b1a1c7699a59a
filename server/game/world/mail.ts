import { MailLO } from '#config/table/messages';
import type { EntityType } from '#proxy/proto/CommonProto';
import {
  AutoDelMailP_Mail_S2C,
  type MailInfo_Mail_S2C,
  MailStatus,
  MailType,
  MailValueType,
  NewMailP_Mail_S2C,
} from '#proxy/proto/MailProto';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { isNeighbour } from '../../accounts/Accounts';
import { DAY } from '../days';
import { type Amount, sums } from '../entities';
import type { Plain } from '../handlers';
import { type Owner, part } from '../part';
import type { Realm } from '../people/Person';
import { shared } from './shared';

/** Maximum number of letters in a mailbox. Letters with unclaimed items are kept beyond it until they expire. */
const MAX_LETTERS = 100;
/** Seconds until a letter expires. */
const LETTER_LIFETIME = 30 * DAY;

/** Value for a placeholder in a letter: a text, amounts, or a name: `['', hero.code, EntityType.EEntityTypeHero]`. */
export type Gap =
  string | number | readonly Amount[] | readonly [text: string, code: number, type: EntityType];

/** Texts that replace those of the letter's kind. */
interface OwnWords {
  readonly theme?: string;
  readonly content?: readonly string[];
  readonly ext?: object;
}

export interface Letter extends OwnWords {
  readonly uuid: string;
  readonly kind: MailType;
  readonly gaps: readonly Gap[];
  /** Attached items. Reading the letter gives them, and replaces this list by what the player actually got. */
  amounts: readonly Amount[];
  readonly sentDt: number;
  /** Server time in seconds. */
  readonly endDt: number;
  isRead?: boolean;
}

const post = shared('Mail', () => ({
  count: 0,
  /** Letters to offline players that aren't in their mailboxes yet, by player id. */
  boxes: {} as Record<number, Letter[]>,
}));

/** Number of mailboxes filled at a time. Each one means writing an account's file, so letters to all take a while. */
const DELIVERY_BATCH = 20;
/** Seconds between these batches. */
const DELIVERY_INTERVAL = 0.25;
/** States whose next batch is scheduled. */
const scheduled = new WeakSet<object>();

/** Moves waiting letters to their mailboxes, batch by batch. */
function deliverLetters(realm: Realm): void {
  const bag = post(realm);
  if (scheduled.has(bag)) return;
  scheduled.add(bag);
  clock.after(DELIVERY_INTERVAL, () => {
    scheduled.delete(bag);
    if (realm.world.isClosed) return;
    for (const id of receiversOf(realm).slice(0, DELIVERY_BATCH)) boxOf(realm, id);
  });
}

/** Players with waiting letters. Those to a lost account stay, as it may be restored. */
const receiversOf = (realm: Realm): number[] =>
  Object.keys(post(realm).boxes)
    .map(Number)
    .filter((id) => realm.world.accounts.role(id));

/** A player's mail settings, and the answers that are to come. */
export const mailOf = part('Mail', () => ({
  isWelcomed: false,
  /** Ids of players who can't send this player letters or friend requests. */
  blocked: [] as number[],
  /** Letters to neighbours that haven't been answered. */
  awaited: [] as { from: number; dt: number }[],
}));

/** A player's mailbox. Part of the account, so that a new letter doesn't rewrite the letters of all players. */
const box = part('Letters', () => ({ letters: [] as Letter[] }));

/** A player's mailbox with all waiting letters moved into it. The account will be saved. */
function boxOf(realm: Realm, id: number): { letters: Letter[] } {
  const owner = realm.world.accounts.role(id);
  if (!owner) return { letters: [] };
  const { boxes } = post(realm);
  const { [id]: letters = [] } = boxes;
  delete boxes[id];
  if (receiversOf(realm).length) deliverLetters(realm);
  owner.account.file.touch();
  const mailbox = box(owner);
  for (const letter of letters) put(mailbox, letter);
  if (letters.length) mailbox.letters.sort((a, b) => a.sentDt - b.sentDt);
  return mailbox;
}

/** Adds a letter. Returns the one removed from a full mailbox. */
function put(mailbox: { letters: Letter[] }, letter: Letter): Letter | undefined {
  const removed = mailbox.letters.length < MAX_LETTERS ? undefined : leastUseful(mailbox.letters);
  mailbox.letters = [...mailbox.letters.filter((each) => each !== removed), letter];
  return removed;
}

/**
 * A player's letters, the oldest first. A caller that marks one as read also gives its items. Letters expire, but what
 * the player hasn't taken from them arrives again in a new one: the player may have been away.
 */
export function lettersOf(realm: Realm, id: number): readonly Letter[] {
  const { world, server } = realm;
  const isOld = ({ endDt }: Letter) => endDt <= world.now;
  const old = boxOf(realm, id).letters.filter(isOld);
  if (old.length) tellGone(realm, id, dropLetters(realm, id, isOld));
  const left = old.flatMap(({ isRead, amounts }) => (isRead ? [] : amounts));
  const role = world.accounts.role(id)?.role;
  if (role) sendGifts({ world, server, role }, MailType.EMailTypeReward, left);
  return boxOf(realm, id).letters;
}

/** The letters as the player last saw them: some may have expired since. */
export const lettersSeen = (realm: Realm, id: number): readonly Letter[] => boxOf(realm, id).letters;

/** Removes letters from a player's mailbox and returns their uuids. */
export function dropLetters(realm: Realm, id: number, isDropped: (letter: Letter) => boolean): string[] {
  const mailbox = boxOf(realm, id);
  const { letters } = mailbox;
  mailbox.letters = letters.filter((letter) => !isDropped(letter));
  return letters.filter(isDropped).map(({ uuid }) => uuid);
}

/** The letter that a full mailbox drops: a read one, else a player's, else any without items; of each the oldest. */
const leastUseful = (letters: readonly Letter[]): Letter | undefined =>
  letters.find(({ isRead }) => isRead) ??
  letters.find(({ kind, amounts }) => kind === MailType.EMailTypePersonalMessage && !amounts.length) ??
  letters.find(({ amounts }) => !amounts.length);

function tellGone({ world }: Realm, id: number, uuids: string[]): void {
  if (uuids.length) world.tell(id, new AutoDelMailP_Mail_S2C(), { uuids });
}

/**
 * Sends a letter with items to a player, online or not:
 * `sendMail(person, MailType.EMailTypeSeasonArenaDailyRank, rewards, [rank]);`
 * Each kind's text is in the table `MailLO`; `gaps` are the values for its placeholders.
 */
export function sendMail(
  person: Owner & Realm,
  kind: MailType,
  amounts: readonly Amount[],
  gaps: readonly Gap[] = [],
  texts: OwnWords = {},
): void {
  const { world, role } = person;
  // Neighbours have no mailbox.
  if (isNeighbour(role.id)) return;
  const { now } = world;
  const uuid = `${role.id}-m${++post(person).count}`;
  // A negative amount would take items away.
  const gifts = amounts.filter(([, , num]) => num > 0);
  const letter: Letter = {
    uuid,
    kind,
    gaps,
    amounts: gifts,
    ...texts,
    sentDt: now,
    endDt: now + LETTER_LIFETIME,
  };
  if (!world.playerOf(role.id)) {
    const { boxes } = post(person);
    boxes[role.id] = [...(boxes[role.id] ?? []), letter];
    deliverLetters(person);
    return;
  }
  lettersOf(person, role.id);
  const removed = put(boxOf(person, role.id), letter);
  if (removed) tellGone(person, role.id, [removed.uuid]);
  world.tell(role.id, new NewMailP_Mail_S2C(), { mail: letterInfo(letter) });
}

/** Mails things that a player has earned and not claimed, added up. Without any it sends nothing. */
export function sendGifts(
  person: Owner & Realm,
  kind: MailType,
  gifts: Iterable<Amount>,
  gaps?: readonly Gap[],
): void {
  const amounts = sums(gifts).filter(([, , num]) => num);
  if (amounts.length) sendMail(person, kind, amounts, gaps);
}

/** Converts a letter to its message. */
export function letterInfo(letter: Letter): Plain<MailInfo_Mail_S2C> {
  const { uuid, kind, gaps, amounts, theme = '', ext = {}, sentDt, endDt, isRead } = letter;
  const isReward = kind === MailType.EMailTypeReward;
  // For rewards the client takes the text from the letter instead of the table.
  const content = letter.content ?? (isReward && readJson(MailLO.get(kind)?.content));
  return {
    uuid,
    key: kind,
    status: isRead ? MailStatus.EMailStatusRead : MailStatus.EMailStatusUnread,
    theme,
    content: content ? JSON.stringify(content) : '',
    propertys: JSON.stringify(gaps.map(gapInfo)),
    attachs: amounts.length ? JSON.stringify(amounts) : '{}',
    sendTime: sentDt,
    expireTime: endDt,
    ext: JSON.stringify(ext),
  };
}

function gapInfo(gap: Gap): readonly [MailValueType, unknown] {
  if (!Array.isArray(gap)) return [MailValueType.EMailValueTypeText, gap];
  return [
    typeof gap[0] === 'string' ? MailValueType.EMailValueTypeCommon : MailValueType.EMailValueTypeCode,
    gap,
  ];
}
