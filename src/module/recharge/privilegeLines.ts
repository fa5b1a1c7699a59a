import { AttributeDescLO } from '#config/table/heroes';
import { VipLO } from '#config/table/shops';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import type { VipLine } from './component/VipDescIine';

enum Kind {
  Number = 1,
  /** For the heroes of the team. */
  Attributes = 2,
  Flag = 3,
}

/** Columns with their labels. Values are divided by the last number; if it is above 1, they are percentages. */
const privileges = [
  ['refreshShopTimes', Kind.Number, '黑市刷新次数：', 1],
  ['touchGoldBuyTimes', Kind.Number, '获取金币兑换次数：', 1],
  ['goldEarnRatio', Kind.Number, '主线金币及挂机金币收益：', 10],
  ['attr1', Kind.Attributes, '上阵英雄', 100],
  ['attr2', Kind.Attributes, '上阵英雄', 100],
  ['friendMaxNum', Kind.Number, '可添加好友数：', 1],
  ['shopAutoBuy', Kind.Flag, '黑市可勾选自动刷新购买商品', 1],
  ['qualifyingMaxBuyBattleTimes', Kind.Number, '排位赛可购买匹配次数：', 1],
] as const;

/** Row of the table that tells which privileges are shown to players. */
const VISIBILITY_ROW = 999999;
const LINE_HEIGHT = 34;
const [LABEL_COLOR, VALUE_COLOR] = ['#a66c46', '#ee5e4c'];

const colored = (text: string, color: string) => `<color=${color}>${text}</c>`;

/** Lines for the privileges of a VIP level. */
export function privilegeLines(level: number): VipLine[] {
  const [row, shown] = [VipLO.get(level), VipLO.get(VISIBILITY_ROW)];
  if (!row || !shown) return [];
  return privileges.flatMap(([key, kind, words, divisor]) => {
    if (Number(shown[key]) !== 1) return [];
    const label = colored(i18n(words), LABEL_COLOR);
    const values =
      kind === Kind.Attributes ? attributesOf(row[key], divisor) : numberOf(row[key], kind, divisor);
    return values === undefined ? [] : [{ desc: label + values, height: LINE_HEIGHT }];
  });
}

function numberOf(value: number, kind: Kind, divisor: number): string | undefined {
  if (!(value > 0)) return undefined;
  return kind === Kind.Flag ? '' : colored(`+${value / divisor}${divisor > 1 ? '%' : ''}`, VALUE_COLOR);
}

/** The first attribute of a list is a plain value, the others are percentages. */
function attributesOf(column: VipLO['attr1'], divisor: number): string | undefined {
  const pairs = readJson(column);
  if (!Array.isArray(pairs)) return undefined;
  const pieces = pairs.flatMap(([type, value]: readonly number[], place) => {
    if (!(value > 0)) return [];
    const name = AttributeDescLO.get(type)?.shortDesc ?? '';
    return [colored(`${name}+${value / divisor}${place ? '%' : ''}`, VALUE_COLOR)];
  });
  return pieces.length ? pieces.join(i18n('，')) : undefined;
}
