import type { List } from '#runtime/List';
import type { Columns, RowOf } from './column/Column';
import { makeTable, type TableClass } from './row/Table';

interface ListTable<C extends Columns> extends TableClass<C> {
  new (cells: unknown[], start: number): RowOf<C>;
  /** The row at a position, counted from 0, or nothing. */
  get<R>(this: new (cells: unknown[], start: number) => R, position: number): R | undefined;
  /** All rows in the order of the file. */
  readonly store: List<RowOf<C>>;
}

/** Declares a table in which no column is a key. The rest is as with `keyedTable`. */
export function listTable<C extends Columns>(columns: C): ListTable<C> {
  return makeTable(columns, false) as unknown as ListTable<C>;
}
