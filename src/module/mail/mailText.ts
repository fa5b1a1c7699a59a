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

/** A gap of a letter, by what it holds: words, things, or `[text, code, type]`, the name of somebody or something. */
type Gap = readonly [kind: MailValueType, value: unknown];

/** Kinds whose letters bring words of their own. */
const ownWords: readonly MailType[] = [
  MailType.EMailTypeReward,
  MailType.EMailTypeSystem,
  MailType.EMailTypePersonalMessage,
];

/** A list in a text; nothing when it can't be read. */
function listIn(text: unknown): readonly unknown[] | undefined {
  try {
    const list = readJson<unknown>(text);
    return Array.isArray(list) ? list : [];
  } catch {
    return undefined;
  }
}

/** A letter's words as rich text: the pieces that its kind has, or its own, with what fills the gaps between them. */
export function getContentText(key: number, propertys: string, content: string): string {
  const row = MailLO.get(key);
  if (!row) {
    LogMgr.logError(`未找到 key=${key} 邮件配置`);
    return '';
  }
  const gaps = propertys ? (listIn(propertys) as readonly Gap[] | undefined) : undefined;
  if (!gaps) {
    LogMgr.logError(`propertys解析错误： ${propertys}`);
    return '';
  }
  const isOwn = ownWords.includes(key);
  const isTyped = key === MailType.EMailTypePersonalMessage;
  const pieces = listIn(isOwn ? content : row.content) ?? [row.content];
  return pieces
    .map((piece, i) => {
      const words = isTyped ? escapeRichText(String(piece)) : i18n(String(piece));
      return words + (Array.isArray(gaps[i]) ? gapText(gaps[i]) : '');
    })
    .join('');
}

function gapText([kind, value]: Gap): string {
  switch (kind) {
    case MailValueType.EMailValueTypeText:
      // It may be the game's own, as an activity's title.
      return ` ${escapeRichText(i18n(String(value ?? '')))}`;
    case MailValueType.EMailValueTypeCode:
      return Array.isArray(value) ? value.map(thingText).join('') : '';
    case MailValueType.EMailValueTypeCommon:
      return Array.isArray(value) ? nameText(value) : '';
    default:
      return '';
  }
}

function thingText([type, code, num]: readonly [number, number, number]): string {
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

/** The words without their colours, for plain labels. Only what the game has written holds any. */
export function plainText({ key, propertys, content }: MailInfo_Mail_S2C): string {
  return unescapeRichText(getContentText(key, propertys, content).replace(/<color=[^>]*>|<\/color>/g, ''));
}

/** The same words in colours that can be read on a letter. */
export const onPaper = (text: string): string =>
  text.replace(/<color=(#\w+)>/g, (tag, color: string) => {
    const paper = COLOR_2_PAPER_COLOR[COLOR_2_FONT_COLOR.indexOf(color)];
    return paper ? `<color=${paper}>` : tag;
  });
