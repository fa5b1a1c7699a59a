import { expect, it } from 'vitest';
import { readJson } from '#runtime/readJson';

it('passes read values through and reads the rest, tolerantly but for damaged texts', () => {
  const read = { a: 1 };
  expect(readJson(read)).toBe(read);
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
