import { expect, it } from 'vitest';
import type { TableClass } from '#config/row/Table';
import { ConstLO, HeroLO, ItemTypeLO, TaskLO } from '#config/tables';
import { mainFile } from '#tables/format/files';
import { blank } from '#tables/format/TableContent';

it.each<[string, TableClass, object]>([
  ['ItemTypeLO, row 1 (type 2), column "desc": a text was expected, not nothing', ItemTypeLO, { type: 2 }],
  ['column "desc": a text was expected, not 5', ItemTypeLO, { type: 2, desc: 5 }],
  [
    'column "type": a whole number of at most 2147483647 was expected, not 1.5',
    ItemTypeLO,
    { type: 1.5, desc: '' },
  ],
  ['has a column "colour" that the table doesn\'t know', ItemTypeLO, { type: 2, desc: '', colour: 3 }],
  ['row 1 (type 1): an earlier row has the same key', ItemTypeLO, { type: 1, desc: '' }],
  ['column "target": a list was expected, not 5', TaskLO, { ...blank(TaskLO), code: 2, target: 5 }],
  [
    'column "rewards": type, code and amount were expected',
    TaskLO,
    { ...blank(TaskLO), code: 2, rewards: [[3, 4]] },
  ],
  [
    'column "baseAttr": the list or object itself was expected',
    HeroLO,
    { ...blank(HeroLO), code: 2, baseAttr: '[]' },
  ],
  ["ConstLO doesn't belong into this file", ConstLO, { key: 'a', constValue: '' }],
])('refuses a row: %s', (message, table, row) => {
  const first = { ...blank(table), [Object.keys(table.columns)[0]]: 1 };
  expect(() => mainFile({ version: 1, branch: '' }, [{ table, rows: [first, row] }])).toThrow(message);
});
