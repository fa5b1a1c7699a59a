import { expect, it } from 'vitest';
import { any, columns, first, gifts, whole } from '#rules/activities/reading';

const read = columns({ code: whole }, any, { goal: first }, { gifts });

it.each([
  ['as an array', [7, 'unread', [20, 3], [[1, 1, 50]]], [7, 20, [[1, 1, 50]]]],
  ['as JSON text', '["7",0,["20"],[]]', [7, 20, []]],
  ['as an object', { 0: 7, 1: 0, 2: { 0: 20 }, 3: [] }, [7, 20, []]],
  ['with its end missing', [7], [7, 0, []]],
  ['as undefined', undefined, [0, 0, []]],
])('names the columns of a row that comes %s', (_, row, [code, goal, things]) => {
  expect(read(row)).toEqual({ code, goal, gifts: things });
});
