// biome-ignore-all lint/suspicious/noTemplateCurlyInString: source texts mark the places of their values so.

import { afterEach, expect, it } from 'vitest';
import { i18n, setGetCodeFun } from '#runtime/i18n';

afterEach(() => setGetCodeFun(undefined));

it.each([
  ['${0}天${1}时', [2, 5], '2天5时'],
  ['${0}/${0}', [3], '3/${0}'],
  ['${0}个月', [], '${0}个月'],
  // Marks that tell two translations apart are never seen.
  ['突破@fishing', [], '突破'],
  ['${0}@ago', ['a@b'], 'a@b'],
  // A value that holds the place of a later one takes that one in; dollar signs mean nothing else.
  ['${0}和${1}', ['<${1}>', "$&$'"], "<$&$'>和${1}"],
])('%s with %j', (text, values, expected) => {
  expect(i18n(text, ...values)).toBe(expected);
});

it('looks the source text up, of a call as of a template', () => {
  const table: Record<string, string> = { '${0}天${1}时': '${1} h, ${0} d', 确定: 'OK' };
  setGetCodeFun((code) => table[code] ?? code);
  expect([i18n`${2}天${5}时`, i18n`确定`, i18n('取消'), i18n('')]).toEqual(['5 h, 2 d', 'OK', '取消', '']);
});
