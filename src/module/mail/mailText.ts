import type { Triple } from '#config/column/columns';
import { FriendCansLO } from '#config/table/friends';
import { ItemLO } from '#config/table/items';
import { MailLO } from '#config/table/messages';
import { COLOR_2_FONT_COLOR, COLOR_2_PAPER_COLOR } from '#core/constant/display';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { escapeRichText, unescapeRichText } from '#engine/text/escapeRichText';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { type MailInfo_Mail_S2C, MailType, MailValueType } from '#proxy/proto/MailProto';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { readJson } from '#runtime/readJson';

/** A value inserted into a letter: a text, items, or `[text, code, type]` for the name of a player or a thing. */
type Insert = readonly [kind: MailValueType, value: unknown];

/** Types of letters that bring their own text instead of one from the table. */
const typesWithOwnText: readonly MailType[] = [
  MailType.EMailTypeReward,
  MailType.EMailTypeSystem,
  MailType.EMailTypePersonalMessage,
];

/** Parses a JSON list; undefined if the text isn't valid JSON. */
function listIn(text: unknown): readonly unknown[] | undefined {
  try {
    const list = readJson<unknown>(text);
    return Array.isArray(list) ? list : [];
  } catch {
    return undefined;
  }
}

/** A letter's text as rich text: pieces from the letter or its type's table row, each followed by an inserted value. */
export function getContentText(key: number, propertys: string, content: string): string {
  const row = MailLO.get(key);
  if (!row) {
    LogMgr.logError(`未找到 key=${key} 邮件配置`);
    return '';
  }
  const inserts = propertys ? (listIn(propertys) as readonly Insert[] | undefined) : undefined;
  if (!inserts) {
    LogMgr.logError(`propertys解析错误： ${propertys}`);
    return '';
  }
  const hasOwnText = typesWithOwnText.includes(key);
  const isPersonal = key === MailType.EMailTypePersonalMessage;
  const pieces = listIn(hasOwnText ? content : row.content) ?? [row.content];
  return pieces
    .map((piece, i) => {
      const words = isPersonal ? escapeRichText(String(piece)) : i18n(String(piece));
      return words + (Array.isArray(inserts[i]) ? insertText(inserts[i]) : '');
    })
    .join('');
}

function insertText([kind, value]: Insert): string {
  switch (kind) {
    case MailValueType.EMailValueTypeText:
      // It may be a text of the game, such as an activity's title, so it is translated.
      return ` ${escapeRichText(i18n(String(value ?? '')))}`;
    case MailValueType.EMailValueTypeCode:
      return Array.isArray(value) ? value.map(thingText).join('') : '';
    case MailValueType.EMailValueTypeCommon:
      return Array.isArray(value) ? nameText(value) : '';
    default:
      return '';
  }
}

function thingText([type, code, num]: Triple): string {
  const { name = '', color = 0 } = GeneralConfig.getEntityConfigByCode(type, code) ?? {};
  return `<color=${GeneralConfig.getColorByColor(color) ?? '#ffffff'}> ${name}</color> x${num}`;
}

const names: Partial<Record<EntityType, (code: number) => string | undefined>> = {
  [EntityType.EEntityTypeCan]: (level) => FriendCansLO.get(level)?.name,
  [EntityType.EEntityTypeHero]: (code) => HeroModule.Ins.getHeroNameFromCode(code),
  [EntityType.EEntityTypeItem]: (code) => ItemLO.get(code)?.name,
};

function nameText([text, code, type]: readonly unknown[]): string {
  if (type === EntityType.EEntityTypePlayer) return ` ${escapeRichText(String(text ?? ''))}`;
  const name = names[type as EntityType];
  return name ? ` ${name(Number(code)) ?? ''}` : '';
}

/** A letter's text without colour tags, for plain labels. Tags typed by players are escaped, so they stay. */
export function plainText({ key, propertys, content }: MailInfo_Mail_S2C): string {
  return unescapeRichText(getContentText(key, propertys, content).replace(/<color=[^>]*>|<\/color>/g, ''));
}

/** Replaces the colours of a text by those that can be read on paper. */
export const onPaper = (text: string): string =>
  text.replace(/<color=(#\w+)>/g, (tag, color: string) => {
    const paper = COLOR_2_PAPER_COLOR[COLOR_2_FONT_COLOR.indexOf(color)];
    return paper ? `<color=${paper}>` : tag;
  });
