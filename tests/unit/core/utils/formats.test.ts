import { describe, expect, it } from 'vitest';
import { EncodeUtils } from '#core/utils/EncodeUtils';
import { type MathValue, NumberFormatUtils, numberStyle } from '#core/utils/NumberFormatUtils';

describe('short numbers', () => {
  it.each([
    [-250000, '-250000'],
    [0.5, '0.5'],
    [99999, '99999'],
    [100000, '10万'],
    [123456, '12.34万'],
    [99999999, '9999万'],
    [1e8, '1亿'],
    [1.2e12, '1.2兆'],
    [12345678901234568, '12345兆'],
  ])('%d', (n, text) => {
    expect(NumberFormatUtils.formatNumStyle1(n, '+')).toBe(`+${text}`);
    const out: MathValue = { prefix: '', value: 0, suffix: '' };
    NumberFormatUtils.formatNumStyleToMathValue(n, out, '+');
    expect(`${out.prefix}${out.value}${out.suffix}`).toBe(`+${text}`);
  });

  it('count by thousands where the language does', () => {
    numberStyle.isWestern = true;
    const texts = [99999, 123456, 1e6, 2_771_000, 2.1e9, 3e12].map((n) =>
      NumberFormatUtils.formatNumStyle1(n),
    );
    numberStyle.isWestern = false;
    expect(texts).toEqual(['99999', '123.4K', '1M', '2.771M', '2.1B', '3T']);
  });
});

it.each([
  [0, ''],
  [7, '七'],
  [10, '一十'],
  [12, '一十二'],
  [101, '一百零一'],
  [110, '一百一十'],
  [1234, '一千二百三十四'],
  [10010, '一万零一十'],
  [102000, '一十万二千'],
  [100000001, '一亿零一'],
  [999999999999, '九千九百九十九亿九千九百九十九万九千九百九十九'],
])('%d in Chinese numerals', (n, text) => {
  expect(NumberFormatUtils.formatToCNNum(n)).toBe(text);
});

describe('Base64', () => {
  it.each(['', 'a', 'ab', '{"渠道":1}', '🎮'])('encodes and decodes %j', (text) => {
    const encoded = EncodeUtils.encodeBase64(text);
    expect(encoded).toBe(Buffer.from(text).toString('base64'));
    expect(EncodeUtils.decodeBase64(` ${encoded.replace(/.{3}/g, '$&\r\n')}\t`)).toBe(text);
  });

  it.each([
    ['YW*j', 'Error:无效编码：*'],
    ['YQ=x', 'Error:编码格式错误！'],
    ['Y===', 'Error:编码格式错误！'],
    ['YWJjZ', 'Error:编码数据长度错误'],
  ])('refuses %s', (text, message) => {
    expect(() => EncodeUtils.decodeBase64(text)).toThrow(expect.objectContaining({ message }));
  });

  it('refuses bytes that are no text', () => {
    expect(() => EncodeUtils.decodeBase64('/w==')).toThrow();
  });
});
