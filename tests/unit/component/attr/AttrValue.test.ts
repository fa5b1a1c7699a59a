import { expect, it } from 'vitest';
import { type AttrValueStyle, attrText } from '#component/attr/AttrValue';

const ATTACK = 1;
const ATTACK_RATE = 501;

it.each<[string, number, AttrValueStyle]>([
  ['+0', 0, { type: ATTACK }],
  ['+1234', 123456, { type: ATTACK }],
  ['+25万', 25_000_000, { type: ATTACK, formatValue: true }],
  ['+12%', 1250, { type: ATTACK_RATE }],
  ['+12.5%', 1250, { type: ATTACK_RATE, toFixed: 2 }],
  ['+250000', 1, { type: ATTACK, formatValue: true, directValue: 250000 }],
  ['+max%', 1, { type: ATTACK, directValue: 'max', directValueSuffix: '%' }],
])('writes "%s" for %i stored as %o', (text, stored, style) => {
  expect(attrText(style, stored, '+')).toBe(text);
});
