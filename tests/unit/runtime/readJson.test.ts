import { expect, it } from 'vitest';
import { readJson } from '#runtime/readJson';

it('returns parsed values unchanged, parses texts, and raises an error only for damaged ones', () => {
  const parsed = { a: 1 };
  expect(readJson(parsed)).toBe(parsed);
  expect([null, undefined, '', 0, false, ' [1, 2]\n', 5].map((value) => readJson(value))).toEqual([
    null,
    [],
    [],
    [],
    [],
    [1, 2],
    5,
  ]);
  expect(readJson('{"a":1}', (_, value) => (value === 1 ? 2 : value))).toEqual({ a: 2 });
  for (const text of ['  ', '{']) expect(() => readJson(text)).toThrow(SyntaxError);
});
