import type { Pair } from '#config/column/columns';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { entryInfo_GameDef_S2C, Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { levelGifts } from '#rules/growth/magicals';
import { reformAttributes, reformBonus, reformStarRow } from '#rules/growth/reforms';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { MagicalUtil } from './MagicalUtil';

type Magical = Magical_GameDef_S2C;

/** What an artifact gives its wearer: a skill, or an attribute with its value as the tables store it. */
export interface MagicalGift {
  skillId?: number;
  type?: number;
  value?: number;
  valuePrefix?: string;
  /** Bonus of the reform, such as "(+12)". */
  appendTxt?: string;
}

/** Icon in front of skills. */
export const SKILL_ICON = 'magical/ui/auto/shenqi_img_jineng';

const gift = ([type, value]: Pair): MagicalGift => ({ type, value, valuePrefix: '+' });

/** What a line gives at a level; undefined for an empty line and above its highest level. */
export function lineGift(
  { id, isShow }: Pick<entryInfo_GameDef_S2C, 'id' | 'isShow'>,
  level: number,
  reformStar = 0,
): MagicalGift | undefined {
  const row = isShow && id ? MagicalUtil.getMagicalAttrUpStarCfg(id, level) : undefined;
  if (row?.skill) {
    return { skillId: MagicalUtil.getMagicalTransformSkillCfg(id, reformStar) ?? row.skill };
  }
  const [pair] = readJson(row?.attr) ?? [];
  return pair && gift(pair);
}

/** Attributes first, then skills. */
export function lineGifts({ entry, reformStar = 0 }: Magical): MagicalGift[] {
  const gifts = [...entry].flatMap(([, line]) => lineGift(line, line.level, reformStar) ?? []);
  return [...gifts.filter(({ skillId }) => !skillId), ...gifts.filter(({ skillId }) => skillId)];
}

const positive = (pairs: Iterable<Pair>) => [...pairs].filter(([, value]) => value > 0).map(gift);

export const baseGifts = ({ code, level }: Magical): MagicalGift[] => levelGifts(code, level).map(gift);
export const starGifts = (record: Magical): MagicalGift[] =>
  positive(MagicalUtil.getMagicalUpStarTotalAttrs(record));

export const reformGifts = (record: Magical): MagicalGift[] =>
  positive(reformAttributes(record.code, record));

/** Adds the bonus of the artifact's reform to the text of each attribute. */
export function withReform(record: Magical, gifts: readonly MagicalGift[]): MagicalGift[] {
  if (!reformStarRow(record.reformStar)?.attr) return [...gifts];
  return gifts.map((each) => {
    const { type, value = 0 } = each;
    if (!type) return each;
    const added = GeneralConfig.getAttrValue(type, reformBonus(value, record));
    return { ...each, appendTxt: `(+${added}${GeneralConfig.getAttrSuffix(type)})` };
  });
}

/** An attribute's value as text. */
export const giftValue = ({ type = 0, value, valuePrefix = '' }: MagicalGift): string =>
  valuePrefix +
  GeneralConfig.getAttrValueStr(type, value ?? 0) +
  (GeneralConfig.isWholeAttrType(type) ? i18n('（唯一）') : '');
