import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { Mathf } from '#runtime/Mathf';
import { MathUtils } from '#runtime/MathUtils';

/** A number in parts, for labels that put their text together themselves. */
export interface MathValue {
  prefix: string;
  value: number;
  suffix: string;
}

/** Units, the largest first: the smallest number that uses one, and its value. */
const chineseUnits = [
  { from: 1e12, worth: 1e12, name: '兆' },
  { from: 1e8, worth: 1e8, name: '亿' },
  { from: 1e5, worth: 1e4, name: '万' },
];
const westernUnits = [
  { from: 1e12, worth: 1e12, name: 'T' },
  { from: 1e9, worth: 1e9, name: 'B' },
  { from: 1e6, worth: 1e6, name: 'M' },
  { from: 1e5, worth: 1e3, name: 'K' },
];

/** Set with the language: whether its units are thousands, millions and so on. */
export const numberStyle = { isWestern: false };

const MAX_NUMERAL = 999_999_999_999;

function inUnits(value: number): Omit<MathValue, 'prefix'> {
  const unit = (numberStyle.isWestern ? westernUnits : chineseUnits).find(({ from }) => value >= from);
  if (!unit) return { value, suffix: '' };
  return { value: Mathf.limitFloor(value / unit.worth, 4), suffix: i18n(unit.name) };
}

export class NumberFormatUtils {
  /** A number in at most four digits and a unit: "12.34万". Below 100000 it stands as it is. */
  static formatNumStyle1(n = 0, prefix = ''): string {
    const { value, suffix } = inUnits(n);
    return `${prefix}${value}${suffix}`;
  }

  /** Fills `out` with the parts of the text that `formatNumStyle1` returns. */
  static formatNumStyleToMathValue(n: number, out: MathValue | undefined, prefix = ''): void {
    if (out) Object.assign(out, inUnits(n), { prefix });
  }

  /** A whole number in Chinese numerals that go before a noun: 12 is "一十二", and 0 is empty. */
  static formatToCNNum(n: number): string {
    if (n > MAX_NUMERAL) {
      LogMgr.logError('数字单位过大, 暂不支持');
      return '';
    }
    if (!n) return '';
    const numeral = MathUtils.formatNumToCharacter(n).replace(/^十/, '一十');
    return Array.from(numeral, (character) => i18n(character)).join('');
  }
}

/** The strength of a player, hero or guild in words: "战力：12.34万". */
export const strengthText = (fightCap?: number): string =>
  i18n('战力：${0}', NumberFormatUtils.formatNumStyle1(fightCap));
