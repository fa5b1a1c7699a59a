import { ConfigParser } from '#config/ConfigParser';
import type { Columns } from '#config/column/Column';
import type { KeyedTable } from '#config/keyedTable';
import { HeroLO, ItemLO, TaskLO } from '#config/tables';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { mainFile } from '#tables/format/files';
import { blank, rows } from '#tables/format/TableContent';
import { median, type Ratio, ratioOf } from './compare';

const ROWS = 20_000;
const RUNS = 31;
/** Milliseconds for registering the tables, besides the copying of their bytes. */
const REGISTER_LIMIT = 2;
/** Our rows are also checked and indexed. */
const MAX_RATIO = 1.2;

const letters = '星辰之剑烈焰雄狮召唤师的祝福碎片收集后可以合成一件强大的装备并且提升全队属性';
const text = (seed: number, length: number) =>
  Array.from({ length }, (_, i) => letters[(seed * 13 + i * 7) % letters.length]).join('');
const list = <T>(make: (i: number) => T): T[] => Array.from({ length: ROWS }, (_, i) => make(i));

/** Three tables of 20,000 rows, as a large game has them: 10 MB in all. */
const contents = () => [
  rows(
    HeroLO,
    { ...blank(HeroLO), initEnergy: 50, maxEnergy: 100, isShow: 1, skillUnlock: [0, 0, 1, 2, 3] },
    list((i) => ({
      code: 40_000_000 + i,
      subType: i >> 3,
      race: i % 5,
      maxLevel: 300,
      baseAttr: [[1, i * 10], [2, i], [3, i * 2]], // biome-ignore format: one list
      upAttr: [[1, i], [2, i % 30], [3, 2]], // biome-ignore format: one list
      normalSkill: i * 5,
      actSkill: i * 5 + 1,
      quality: i % 6,
      chipRewards: [[3, 30_000_000 + i, 60]],
      avatarCode: i,
    })),
  ),
  rows(
    ItemLO,
    { ...blank(ItemLO), maxNum: 9999, showInPropWarehouse: 1, showType: '1' },
    list((i) => ({
      id: 30_000_000 + i,
      name: text(i, 6),
      icon: `item_${i % 900}`,
      sellRewards: [[1, 1, i]],
      type: i % 50,
      color: i % 8,
      desc: text(i, 24),
      goodsId: i,
    })),
  ),
  rows(
    TaskLO,
    { ...blank(TaskLO), type: 2, jumpModule: 301 },
    list((i) => ({
      code: i,
      subType: i % 300,
      target: [i % 100, 3],
      rewards: [[3, 30_000_000 + i, 60]],
      icon: `task${i % 30}`,
      name: text(i, 4),
      desc: text(i, 12),
    })),
  ),
];

function timeOf(action: () => unknown): number {
  const start = performance.now();
  action();
  return performance.now() - start;
}

/** Measures the registration of the data tables at login, and the first read of large ones. */
export function benchTables(): Ratio[] {
  const bytes = QuickLZ.decompress(mainFile({ version: 1, branch: 'bench' }, contents()));
  const register = () => {
    const reader = new BinaryReader();
    reader.init(bytes);
    return timeOf(() => new ConfigParser().writeBinaryDataWhenRead(reader));
  };
  // Each table keeps a copy of its bytes. How long new memory takes depends on the machine.
  const copy = () => timeOf(() => bytes.slice());
  const times: [number[], number[]] = [[], []];
  for (let i = 0; i < RUNS; i++)
    for (const [side, run] of [register, copy].entries()) times[side].push(run());
  const [registering, copying] = times.map(median);
  return [
    ratioOf(
      `tables: register ${(bytes.length / 1e6).toFixed(1)} MB / copy it, and ${REGISTER_LIMIT} ms`,
      registering,
      copying + REGISTER_LIMIT,
    ),
    firstRead('heroes', HeroLO, register),
    firstRead('items', ItemLO, register),
  ];
}

/** Compares the first read of a table with parsing the same rows from JSON. */
function firstRead<C extends Columns>(name: string, table: KeyedTable<C>, register: () => unknown): Ratio {
  const json = JSON.stringify(table.store.getValues());
  const times: [number[], number[]] = [[], []];
  for (let i = 0; i < RUNS; i++) {
    register();
    for (const [side, read] of [() => table.store, () => JSON.parse(json)].entries())
      times[side].push(timeOf(read));
  }
  const [ours, theirs] = times.map(median);
  return ratioOf(`tables: first read of 20,000 ${name} / JSON.parse, ms`, ours, theirs, MAX_RATIO);
}

if (globalThis.process && process.argv[1] === import.meta.filename) console.log(benchTables());
