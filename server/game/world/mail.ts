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
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import type { Amount } from '../entities';
import type { Plain } from '../handlers';
import { part } from '../part';
import type { Person, Realm } from '../people/Person';
import { shared } from './shared';

/** Of each player, but for letters whose gifts he hasn't had yet: they wait until their time is over. */
const MOST = 100;
const KEPT = 30 * 24 * 60 * 60;

/** What stands in a gap of the letter's words: a text, things, or a thing's name: `['', hero.code, EntityType.EEntityTypeHero]`. */
export type Gap =
  string | number | readonly Amount[] | readonly [text: string, code: number, type: EntityType];

/** What a letter has of its own, in place of the words that its kind has. */
export interface OwnWords {
  readonly theme?: string;
  readonly content?: readonly string[];
  readonly ext?: object;
}

export interface Letter extends OwnWords {
  readonly uuid: string;
  readonly kind: MailType;
  readonly gaps: readonly Gap[];
  /** Given when the letter is read for the first time. From then on they are exactly what the player was given. */
  amounts: readonly Amount[];
  readonly sentDt: number;
  /** Server time in seconds. */
  readonly endDt: number;
  isRead?: boolean;
}

const post = shared('Mail', () => ({
  count: 0,
  /** On their way to players who are away, by their ids. */
  boxes: {} as Record<number, Letter[]>,
}));

/** When everybody gets a letter at once, only so many are brought in so many milliseconds: each account is written anew. */
const [BROUGHT, BREAK] = [20, 250];
const onTheWay = new WeakSet<object>();

function bringLetters(realm: Realm): void {
  const bag = post(realm);
  if (onTheWay.has(bag)) return;
  onTheWay.add(bag);
  clock.after(BREAK, () => {
    onTheWay.delete(bag);
    if (realm.world.isClosed) return;
    for (const id of receiversOf(realm).slice(0, BROUGHT)) boxOf(realm, id);
  });
}

/** Who has letters on their way. Those for a lost account wait, as it may be restored. */
const receiversOf = (realm: Realm): number[] =>
  Object.keys(post(realm).boxes)
    .map(Number)
    .filter((id) => realm.world.accounts.role(id));

/** It lies with its owner, so that a letter writes one account and not everybody's letters. */
const box = part('Letters', () => ({ letters: [] as Letter[] }));

/** A player's box, which may change now. */
function boxOf(realm: Realm, id: number): { letters: Letter[] } {
  const owner = realm.world.accounts.role(id);
  if (!owner) return { letters: [] };
  const { boxes } = post(realm);
  const { [id]: letters = [] } = boxes;
  delete boxes[id];
  if (receiversOf(realm).length) bringLetters(realm);
  owner.account.file.touch();
  const own = box(owner);
  for (const letter of letters) put(own, letter);
  if (letters.length) own.letters.sort((a, b) => a.sentDt - b.sentDt);
  return own;
}

/** Answers which one had to make room. */
function put(own: { letters: Letter[] }, letter: Letter): Letter | undefined {
  const last = own.letters.length < MOST ? undefined : mostUseless(own.letters);
  own.letters = [...own.letters.filter((each) => each !== last), letter];
  return last;
}

/** What a player has got, the oldest first. Whoever reads one gives its things and sets `isRead`. */
export function lettersOf(realm: Realm, id: number): readonly Letter[] {
  const isOld = ({ endDt }: Letter) => endDt <= realm.world.now;
  if (boxOf(realm, id).letters.some(isOld)) tellGone(realm, id, dropLetters(realm, id, isOld));
  return boxOf(realm, id).letters;
}

/** Takes letters out of a player's box; answers which. */
export function dropLetters(realm: Realm, id: number, isDropped: (letter: Letter) => boolean): string[] {
  const own = boxOf(realm, id);
  const { letters } = own;
  own.letters = letters.filter((letter) => !isDropped(letter));
  return letters.filter(isDropped).map(({ uuid }) => uuid);
}

/** Read letters give way first, then what players have written, then other words; of each the oldest. */
const mostUseless = (letters: readonly Letter[]): Letter | undefined =>
  letters.find(({ isRead }) => isRead) ??
  letters.find(({ kind, amounts }) => kind === MailType.EMailTypePersonalMessage && !amounts.length) ??
  letters.find(({ amounts }) => !amounts.length);

function tellGone({ world }: Realm, id: number, uuids: string[]): void {
  if (uuids.length) world.tell(id, new AutoDelMailP_Mail_S2C(), { uuids });
}

/**
 * Sends things and words, which are found whenever their receiver comes:
 * `sendMail(person, MailType.EMailTypeSeasonArenaDailyRank, rewards, [rank]);`
 * The words of each kind stand in the sample tables, `MailLO`, and `gaps` fills what they leave open.
 */
export function sendMail(
  person: Person,
  kind: MailType,
  amounts: readonly Amount[],
  gaps: readonly Gap[] = [],
  own: OwnWords = {},
): void {
  const { world, role } = person;
  // Neighbours need nothing.
  if (role.id <= LAST_NEIGHBOUR) return;
  const { now } = world;
  const uuid = `${role.id}-m${++post(person).count}`;
  // A letter takes nothing away.
  const gifts = amounts.filter(([, , num]) => num > 0);
  const letter: Letter = { uuid, kind, gaps, amounts: gifts, ...own, sentDt: now, endDt: now + KEPT };
  if (!world.playerOf(role.id)) {
    const { boxes } = post(person);
    boxes[role.id] = [...(boxes[role.id] ?? []), letter];
    bringLetters(person);
    return;
  }
  lettersOf(person, role.id);
  const last = put(boxOf(person, role.id), letter);
  if (last) tellGone(person, role.id, [last.uuid]);
  world.tell(role.id, new NewMailP_Mail_S2C(), { mail: letterInfo(letter) });
}

/** As the client reads it. */
export function letterInfo(letter: Letter): Plain<MailInfo_Mail_S2C> {
  const { uuid, kind, gaps, amounts, theme = '', ext = {}, sentDt, endDt, isRead } = letter;
  const isReward = kind === MailType.EMailTypeReward;
  // The client reads these words in the letter itself, not in the tables.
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
