// biome-ignore-all lint/suspicious/noTemplateCurlyInString: source texts use this syntax for their values.

import { afterEach, expect, it } from 'vitest';
import { i18n, setGetCodeFun } from '#runtime/i18n';

afterEach(() => setGetCodeFun(undefined));

it.each([
  ['${0}天${1}时', [2, 5], '2天5时'],
  ['${0}/${0}', [3], '3/${0}'],
  ['${0}个月', [], '${0}个月'],
  // A suffix that distinguishes two translations is never shown.
  ['突破@fishing', [], '突破'],
  ['${0}@ago', ['a@b'], 'a@b'],
  // A placeholder within a value is replaced, too. Other dollar signs have no meaning.
  ['${0}和${1}', ['<${1}>', "$&$'"], "<$&$'>和${1}"],
])('%s with %j', (text, values, expected) => {
  expect(i18n(text, ...values)).toBe(expected);
});

it('translates the source text, both as a function and as a template tag', () => {
  const table: Record<string, string> = { '${0}天${1}时': '${1} h, ${0} d', 确定: 'OK' };
  setGetCodeFun((code) => table[code] ?? code);
  expect([i18n`${2}天${5}时`, i18n`确定`, i18n('取消'), i18n('')]).toEqual(['5 h, 2 d', 'OK', '取消', '']);
});
