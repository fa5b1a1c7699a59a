const DIGITS = '零一二三四五六七八九';
const PLACES = ['', '十', '百', '千'];
const GROUPS = ['', '万', '亿', '兆', '京'];

export class MathUtils {
  /** A whole number from 0 up in Chinese numerals, as it is read aloud: 12 is 十二, 205 is 二百零五. */
  static formatNumToCharacter(number: number): string {
    const digits = String(Math.trunc(number));
    let text = '';
    let gap = false;
    let groupHasDigits = false;
    for (let i = 0; i < digits.length; i++) {
      const digit = Number(digits[i]);
      const place = digits.length - 1 - i;
      if (digit) {
        if (gap) text += DIGITS[0];
        text += DIGITS[digit] + PLACES[place % 4];
        groupHasDigits = true;
      }
      gap = !digit;
      if (place % 4 === 0 && groupHasDigits) {
        text += GROUPS[place / 4];
        // After the name of a group, the zeros at the group's end are not read.
        gap = false;
        groupHasDigits = false;
      }
    }
    return text.replace(/^一十/, '十') || DIGITS[0];
  }
}
