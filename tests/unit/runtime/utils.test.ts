import { describe, expect, it } from 'vitest';
import { Color } from '#runtime/Color';
import { ColorUtils } from '#runtime/ColorUtils';
import { md5 } from '#runtime/Digest';
import { LoadUtils } from '#runtime/LoadUtils';
import { Mathf } from '#runtime/Mathf';
import { MathUtils } from '#runtime/MathUtils';
import { RandomUtils } from '#runtime/RandomUtils';

describe('numbers', () => {
  it.each([
    [25.509, 2, 25.5],
    [1.15, 2, 1.15], // times 100, it is a little less than 115
    [0.29, 2, 0.29],
    [0.999, 2, 0.99],
    [-0.5, 0, -1],
    [0.58 * 100, 0, 58],
    [57.9999, 0, 57],
    [2 ** 53 - 1, 0, 2 ** 53 - 1],
  ])('%d floored to %i decimals is %d', (value, decimals, expected) => {
    expect(Mathf.floor(value, decimals)).toBe(expected);
  });

  it.each([
    [10, 10],
    [1.23456, 1.234],
    [12.3456, 12.34],
    [9999.99, 9999],
    [123456.7, 123456],
    [0.98765, 0.987],
  ])('%d with four digits at most is %d', (value, expected) => {
    expect(Mathf.limitFloor(value, 4)).toBe(expected);
  });

  it('are clamped, also if the minimum exceeds the maximum', () => {
    expect([-1, 5, 11].map((value) => Mathf.clamp(value, 0, 10))).toEqual([0, 5, 10]);
    // A quantity selector shows 1 even if nothing can be bought.
    expect(Mathf.clamp(5, 1, 0)).toBe(1);
  });

  it('give points on a curve', () => {
    const [start, control, end] = [{ x: 0, y: 0 }, { x: 10, y: 20 }, { x: 20, y: 0 }]; // biome-ignore format: a row
    expect([0, 0.5, 1].map((t) => Mathf.bezier(start, control, end, t))).toEqual([
      start,
      { x: 10, y: 10 },
      end,
    ]);
  });

  it.each([
    [0, '零'],
    [7, '七'],
    [10, '十'],
    [12, '十二'],
    [35, '三十五'],
    [110, '一百一十'],
    [205, '二百零五'],
    [1020, '一千零二十'],
    [3000, '三千'],
    [100000, '十万'],
    [200005, '二十万零五'],
    [10203040, '一千零二十万三千零四十'],
    [100005000, '一亿零五千'],
  ])('%i is written %s', (number, text) => {
    expect(MathUtils.formatNumToCharacter(number)).toBe(text);
  });
});

describe('a random number', () => {
  const lowest = () => 0;
  const highest = () => 1 - 2 ** -53;
  it.each([
    [0, 1],
    [3, 3],
    [9, -2],
    [1, 2 ** 52],
  ])('reaches both %d and %d, and nothing beyond', (min, max) => {
    const ends = [Math.min(min, max), Math.max(min, max)];
    expect([lowest, highest].map((random) => RandomUtils.getRandomInt(min, max, random))).toEqual(ends);
  });

  it('never exceeds the maximum, even where numbers lose precision', () => {
    expect(RandomUtils.getRandomInt(1, 2 ** 63, highest)).toBeLessThanOrEqual(2 ** 63);
  });

  it('is each whole number equally often', () => {
    const counts = [0, 0, 0];
    for (let i = 0; i < 300; i++) counts[RandomUtils.getRandomInt(0, 2, () => i / 300)]++;
    expect(counts).toEqual([100, 100, 100]);
  });
});

describe('paths', () => {
  it.each([
    ['resources//audio/', 'resources/audio/'],
    ['/a///b', '/a/b/'],
    ['https://host//sounds', 'https://host/sounds/'],
    ['file:///data//sounds', 'file:///data/sounds/'],
  ])('%s as a folder is %s', (path, folder) => {
    expect(LoadUtils.folderPathFilter(path)).toBe(folder);
    expect(LoadUtils.urlPathFilter(`${path}//a.mp3`)).toBe(`${folder}a.mp3`);
  });
});

describe('colours', () => {
  const orange = new Color(255, 128, 0);
  it.each<[string | number, Color]>([
    [0xff8000, orange],
    ['#FF8000', orange],
    ['ff8000', orange],
    ['0xff8000', orange],
    ['#ff800080', orange.withAlpha(128)],
    [' black ', Color.BLACK],
  ])('%s', (text, expected) => {
    expect(Color.from(text)).toEqual(expected);
  });

  it('are opaque when they come from a number', () => {
    expect(ColorUtils.hexToColor(0x0080ff)).toEqual(new Color(0, 128, 255, 255));
  });
});

it('digests texts as UTF-8, and bytes', () => {
  expect(md5('')).toBe('d41d8cd98f00b204e9800998ecf8427e');
  expect(md5('中文🗡')).toBe(md5(new TextEncoder().encode('中文🗡')));
});
