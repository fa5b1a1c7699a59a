import { CellKind, type Column, type Columns, type WrittenRow } from '#config/column/Column';
import type { TableClass } from '#config/row/Table';

/** Rows of one table, ready to be written. */
export interface TableContent {
  readonly table: TableClass;
  readonly rows: readonly object[];
}

type Rest<C extends Columns, Common> = Omit<WrittenRow<C>, keyof Common> & Partial<WrittenRow<C>>;

/**
 * Rows of a table, each with all of its columns: `rows(ItemTypeLO, [{ type: 1, desc: '道具' }])`. Columns that most
 * rows share are given once: `rows(HeroLO, { race: 1, tier: 0 }, [{ code: 101, ... }])`.
 */
export function rows<C extends Columns>(table: TableClass<C>, list: readonly WrittenRow<C>[]): TableContent;
export function rows<C extends Columns, Common extends Partial<WrittenRow<C>>>(
  table: TableClass<C>,
  common: Common,
  list: readonly Rest<C, Common>[],
): TableContent;
export function rows(table: TableClass, ...args: readonly unknown[]): TableContent {
  const list = args.at(-1) as readonly object[];
  if (args.length < 2) return { table, rows: list };
  return { table, rows: list.map((row) => ({ ...(args[0] as object), ...row })) };
}

/** A row in which every column is 0 or empty, for what rows share: `rows(TaskLO, blank(TaskLO), [...])`. */
export function blank<C extends Columns>(table: TableClass<C>): WrittenRow<C> {
  const cells = Object.entries(table.columns).map(([name, column]) => [name, blankCell(column)]);
  return Object.fromEntries(cells) as WrittenRow<C>;
}

function blankCell({ kind }: Column): unknown {
  if (kind <= CellKind.Number) return 0;
  if (kind === CellKind.Vector) return { x: 0, y: 0 };
  return kind === CellKind.String || kind === CellKind.Localised ? '' : [];
}
