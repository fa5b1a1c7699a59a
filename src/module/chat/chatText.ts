import { AvatarLO } from '#config/table/heroes';
import { BroadcastLO } from '#config/table/messages';
import { COLOR_2_FONT_COLOR } from '#core/constant/display';
import { type EntityConfig, GeneralConfig } from '#core/constant/GeneralConfig';
import { escapeRichText } from '#engine/text/escapeRichText';
import { BroadcastType, ChatJump, type SChatMsg_Chat_S2C } from '#proxy/proto/ChatProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { typeOfCode } from '#rules/growth/entityCodes';
import { shownGuildName, shownGuildNotice } from '#rules/guild/words';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';

/** Part of a message in one colour, with the link that a tap follows. */
export interface TextStyle {
  readonly text: string;
  /** Six hex digits, with or without "#". */
  readonly color: string;
  /** Parameters of the link; empty for plain text. */
  readonly params: readonly unknown[];
  /** Written by a player: tags in the text are escaped, and line breaks removed. */
  readonly isTyped?: boolean;
}

/** Value of a "%s": the kind of jump, the text, then the link's target. */
type Param = readonly unknown[];
/** Number of neighbouring characters that take the colour of a "%s". */
type Offsets = readonly [before: number, after: number];

/** A style of which the first and the last characters may take a neighbour's colour. */
interface Run extends TextStyle {
  head?: { count: number; color: string };
  tail?: { count: number; color: string };
}

const PLAIN_COLOR = 'e0bc66';
const FEATURE_COLOR = '20c2da';
const PERSON_COLOR = 'E76721';
/** For values without a link. */
const UNLINKED_COLOR = '767883';
const UNKNOWN_HERO = '---';
/** Highest star count for each colour of a hero's name, from green on. */
const MAX_STARS_BY_COLOR = [12, 19, 26, 32, 40];

export const makeTextStyle = (
  text = '',
  color = PLAIN_COLOR,
  params: readonly unknown[] = [],
): TextStyle => ({
  text,
  color,
  params,
});

const isEmpty = (value: unknown) => value === undefined || value === null || value === 0 || value === '';

/** Rich text of a message, with links, colours and emojis. Announcements take the text of their table row. */
export function getTextFlow(info: SChatMsg_Chat_S2C): string {
  info.content ??= '';
  const { broadcastId } = info;
  const row = broadcastId ? BroadcastLO.get(broadcastId) : undefined;
  if (broadcastId && !row) return escapeRichText(info.content);
  const isTyped = info.fromPlayer !== undefined && (!row || broadcastId === BroadcastType.System);
  if (row && broadcastId !== BroadcastType.System) info.content = row.content;
  const runs = runsOf(info, listsIn(row?.param), listsIn<Offsets>(row?.colorOffect), isTyped);
  const styles = runs.flatMap(cut).filter(({ text }) => text);
  return textFlow2BBCode(
    broadcastId === BroadcastType.TeamExpeditionFirstPass ? withoutZeros(styles) : styles,
  );
}

/**
 * Parses a JSON list of lists. The text may come from outside: anything else than a list counts as missing, and so do
 * lists and objects within the inner lists.
 */
function listsIn<T extends readonly unknown[] = Param>(text: unknown): readonly (T | undefined)[] {
  const lists = tryReadJson(text);
  if (!Array.isArray(lists)) return [];
  return lists.map((list) => (Array.isArray(list) ? (list.map(scalarOf) as unknown as T) : undefined));
}

const scalarOf = (value: unknown) => (typeof value === 'object' ? undefined : value);

function runsOf(
  { content, params: given, broadcastId }: SChatMsg_Chat_S2C,
  fixed: readonly (Param | undefined)[],
  offsets: readonly (Offsets | undefined)[],
  isTyped: boolean,
): Run[] {
  const params = listsIn(given);
  const wordsOf = params.some(isInvitation) ? invitationWords : String;
  const runs: Run[] = [];
  /** Index in `runs` of each parameter, with its colour offsets. */
  const marks: [place: number, offsets: Offsets | undefined][] = [];
  // A player who types "100%sure" means no placeholder.
  const pieces = isTyped && !params.length ? [content] : content.split('%s');
  for (const [i, piece] of pieces.entries()) {
    runs.push({ ...makeTextStyle(wordsOf(piece)), isTyped });
    const param = params[i];
    if (!param) continue;
    marks.push([runs.length, offsets[marks.length]]);
    runs.push(getTrueParams(param, broadcastId, fixed[i]));
  }
  for (const [place, [before, after] = [0, 0]] of marks) {
    const { color } = runs[place];
    if (before) runs[place - 1].tail = { count: before, color };
    if (after && runs[place + 1]) runs[place + 1].head = { count: after, color };
  }
  return runs;
}

/** Whether a link leads into a guild. */
const isInvitation = (param: Param | undefined) =>
  param?.[0] === ChatJump.JumpModule && param[3] === Feature.GuildHall;

function invitationWords(piece: string): string {
  const words = piece.trimEnd();
  return shownGuildNotice(words) + piece.slice(words.length);
}

/** Text, colour and link for a "%s". For announcements, `fixed` comes from the table row and `param` fills its gaps. */
export function getTrueParams(param: Param, broadcastId: number, fixed?: Param): TextStyle {
  const whole = [...(broadcastId && fixed ? fixed : param)];
  if (broadcastId && fixed) {
    for (const [i, value] of param.entries()) if (isEmpty(whole[i + 1])) whole[i + 1] = value;
  }
  const [jump, words, ...rest] = whole;
  const hasWords = words !== undefined && words !== null && words !== '';
  const [text, ownColor] = hasWords
    ? [localized(String(words), words === fixed?.[1], isInvitation(whole)), colorOf(jump, rest[1])]
    : nameOf(Number(rest[0]) || 0);
  const isLink = !isEmpty(rest[0]) || !isEmpty(rest[1]);
  const style = makeTextStyle(text, isLink ? ownColor : UNLINKED_COLOR, isLink ? [jump, ...rest] : []);
  return { ...style, isTyped: true };
}

/** Translates texts of the table row and names of guilds; names of players stay. */
function localized(words: string, isFixed: boolean, isGuild: boolean): string {
  if (isFixed) return i18n(words);
  return isGuild ? shownGuildName(words) : words;
}

function colorOf(jump: unknown, type: unknown): string | undefined {
  if (jump === ChatJump.JumpModule) return FEATURE_COLOR;
  const isPeople = type === EntityType.EEntityTypePlayer || type === EntityType.EEntityTypeGuild;
  return jump === ChatJump.ShowInfo && isPeople ? PERSON_COLOR : undefined;
}

/** A thing's name in the colour of its quality. */
function nameOf(code: number): [name: string, color: string | undefined] {
  const type = typeOfCode(code);
  const row = GeneralConfig.getEntityConfigByCode(type, code) as
    | (EntityConfig & { readonly initStar?: number; readonly avatarCode?: number })
    | undefined;
  if (!row) return ['', undefined];
  if (type !== EntityType.EEntityTypeHero) {
    return [row.name ?? '', COLOR_2_FONT_COLOR[row.color || row.initStar || 0]];
  }
  const { initStar = 0, avatarCode = 0 } = row;
  const place = initStar > 0 ? MAX_STARS_BY_COLOR.findIndex((last) => initStar <= last) : -1;
  return [
    AvatarLO.get(avatarCode)?.name ?? UNKNOWN_HERO,
    place < 0 ? undefined : COLOR_2_FONT_COLOR[place + 2],
  ];
}

/** Splits a run by colour. A character that both neighbours would colour takes the first one's. */
function cut({ head, tail, ...run }: Run): TextStyle[] {
  const letters = Array.from(run.text);
  const start = Math.min(head?.count ?? 0, letters.length);
  const end = Math.max(start, letters.length - (tail?.count ?? 0));
  const part = (from: number, to: number, color = run.color): TextStyle => ({
    ...run,
    text: letters.slice(from, to).join(''),
    color,
  });
  return [part(0, start, head?.color), part(start, end), part(end, letters.length, tail?.color)];
}

/** Removes the "、0" that stands for an empty place of a small team. */
function withoutZeros(styles: TextStyle[]): TextStyle[] {
  const left = [...styles];
  for (let times = 0; times < 2; times++) {
    const place = left.findIndex(({ text }, i) => text === '、' && left[i + 1]?.text === '0');
    if (place >= 0) left.splice(place, 2);
  }
  return left;
}

/** Code of an emoji: a slash and three digits, from 001 to 100. */
const EMOJI_CODE = /\/(0(?!00)\d\d|100)/g;
const emojiImage = (_: string, number: string) =>
  `<img src="chat/ui/emoji/bq_icon_expression${number}" width=26 height=26 />`;

/** Signs as wide as many letters: cuneiform, long dashes, and a whole sentence. Several would fill a line each. */
const WIDE_SIGNS = /[\uFDFD\u2E3A\u2E3B\u{12000}-\u{1254F}]/gu;
/** Marks at a letter, after the four that some languages need in everyday words. More would cover other messages. */
const STACKED_MARKS = /(\p{Mn}{4})\p{Mn}+/gu;

/** One message mustn't fill the screens of all others, nor turn the order of its letters. */
const inOneLine = (text: string) =>
  text
    .replace(WIDE_SIGNS, (sign, place) => (place === text.search(WIDE_SIGNS) ? sign : ''))
    .replace(/[\p{Cc}\p{Zl}\p{Zp}]+/gu, ' ')
    .replace(STACKED_MARKS, '$1')
    .replace(/[\u202A-\u202E\u2066-\u2069]/g, '');

export function textFlow2BBCode(styles: readonly TextStyle[]): string {
  return styles
    .map(({ text, color, params, isTyped }) => {
      const words = (isTyped ? escapeRichText(inOneLine(text)) : text).replace(EMOJI_CODE, emojiImage);
      const colored = `<color=${color}>${words}</color>`;
      if (!params.length) return colored;
      return `<u><on click="onLinkJump" param="${escapeRichText(JSON.stringify(params))}">${colored}</on></u>`;
    })
    .join('');
}
