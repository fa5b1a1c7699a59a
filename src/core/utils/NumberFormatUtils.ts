import { i18n } from '#framework/runtime/i18n';
import { LogMgr } from '#framework/runtime/LogMgr';
import { Mathf } from '#framework/runtime/Mathf';

/** A number in parts, for labels that put their text together themselves. */
export interface MathValue {
  prefix: string;
  value: number;
  suffix: string;
}

/** Greatest first: from where a unit is used, and what it is worth. */
const units = [
  { from: 1e12, worth: 1e12, name: '兆' },
  { from: 1e8, worth: 1e8, name: '亿' },
  { from: 1e5, worth: 1e4, name: '万' },
];

const digits = ['零', '一', '二', '三', '四', '五', '六', '七', '八', '九'];
const places = ['', '十', '百', '千'];
const groups = ['', '万', '亿'];
const LARGEST = 999_999_999_999;

function inUnits(n: number): Omit<MathValue, 'prefix'> {
  // Amounts beyond the exact numbers arrive as 64-bit integers.
  const value = Number(n);
  const unit = units.find(({ from }) => value >= from);
  if (!unit) return { value, suffix: '' };
  return { value: Mathf.limitFloor(value / unit.worth, 4), suffix: i18n(unit.name) };
}

export class NumberFormatUtils {
  /** A number in at most four digits and a unit: "12.34万". Below 100000 it stands as it is. */
  static formatNumStyle1(n = 0, prefix = ''): string {
    const { value, suffix } = inUnits(n);
    return `${prefix}${value}${suffix}`;
  }

  /** Fills `out` with the same text's parts. */
  static formatNumStyleToMathValue(n: number, out: MathValue | undefined, prefix = ''): void {
    if (out) Object.assign(out, inUnits(n), { prefix });
  }

  /** A whole number in Chinese numerals: 12 is "一十二", 101 "一百零一", and 0 is empty. */
  static formatToCNNum(n: number): string {
    if (n > LARGEST) {
      LogMgr.logError('数字单位过大, 暂不支持');
      return '';
    }
    let text = '';
    let isGap = false;
    let isGroupEmpty = true;
    for (let place = 11; place >= 0; place--) {
      const digit = Math.floor(n / 10 ** place) % 10;
      if (digit) {
        if (isGap && text) text += i18n(digits[0]);
        text += i18n(digits[digit]) + i18n(places[place % 4]);
        isGap = isGroupEmpty = false;
      } else isGap = true;
      if (place % 4 || isGroupEmpty) continue;
      text += i18n(groups[place / 4]);
      isGap = false;
      isGroupEmpty = true;
    }
    return text;
  }
}
