import { describe, expect, it } from 'vitest';
import { isWide, splitCharacters } from '#engine/text/lines/characters';
import { breakLines } from '#engine/text/lines/LineBreaker';

/** Chinese characters are two wide, all others one. */
function linesOf(text: string, limit = 0): string[] {
  const characters = splitCharacters(text);
  const widths = characters.map((character) => (isWide(character) ? 2 : 1));
  const lines = breakLines(characters, widths, limit);
  return lines.map(({ start, end }) => characters.slice(start, end).join(''));
}

describe('lines of a text', () => {
  const cases: [string, string, number, string[]][] = [
    ['without a limit', '中文 and English', 0, ['中文 and English']],
    ['at line breaks in the text', 'a\n\r\n中', 0, ['a', '', '中']],
    ['Chinese anywhere', '一二三四五', 4, ['一二', '三四', '五']],
    ['English at blanks', 'one two three', 8, ['one two ', 'three']],
    ['between the scripts', '等级level', 6, ['等级', 'level']],
    ['a word longer than a line', 'ab abcdefgh', 4, ['ab ', 'abcd', 'efgh']],
    ['not before closing marks', '一二，三', 4, ['一', '二，', '三']],
    ['not after opening marks', '一（二三', 4, ['一', '（二', '三']],
    ['nor within a run of marks', '一二？！三', 6, ['一', '二？！', '三']],
    ['numbers stay whole', '共12.5万', 5, ['共', '12.5', '万']],
    ['a blank that no longer fits hangs over', 'abcd efgh', 4, ['abcd ', 'efgh']],
    ['blanks at the beginning stay', '   一二三', 5, ['   一', '二三']],
    ['less room than a character', '一二', 1, ['一', '二']],
    ['a composed emoji is one character', '👨‍👩‍👧👍🏽', 2, ['👨‍👩‍👧', '👍🏽']],
  ]; // biome-ignore format: a table
  it.each(cases)('%s', (_, text, limit, expected) => {
    expect(linesOf(text, limit)).toEqual(expected);
  });

  it('leaves the blanks at a break out of the width', () => {
    const characters = [...'ab  cd'];
    const lines = breakLines(characters, characters.map(() => 1), 4); // biome-ignore format: short
    expect(lines.map(({ width }) => width)).toEqual([2, 2]);
  });
});
