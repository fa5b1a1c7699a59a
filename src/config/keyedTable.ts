import type { Dictionary } from '#runtime/Dictionary';
import { CellKind, type Columns, type KeyOf, type RowOf } from './column/Column';
import { makeTable, type TableClass } from './row/Table';

export interface KeyedTable<C extends Columns> extends TableClass<C> {
  new (cells: unknown[], start: number): RowOf<C>;
  /** The row for a key, or nothing. */
  get<R>(this: new (cells: unknown[], start: number) => R, key: KeyOf<C>): R | undefined;
  /** All rows by their keys, in the order of the file. */
  readonly store: Dictionary<KeyOf<C>, RowOf<C>>;
}

/**
 * Declares a table whose first column is its key: `class HeroLO extends keyedTable({ code: int, name: localised }) {}`.
 * Columns are in the order of the file. Row type, reader, row weight and writer are derived from them.
 */
export function keyedTable<C extends Columns>(columns: C): KeyedTable<C> {
  const kinds = Object.values(columns).map((column) => column.kind);
  // Types can't tell which column is the first, so they assume a number as key unless all columns are texts.
  if (
    kinds[0] === CellKind.String &&
    kinds.some((kind) => kind < CellKind.String || kind > CellKind.Localised)
  ) {
    throw new TypeError('A table that is keyed by a text can hold only texts');
  }
  return makeTable(columns, true) as unknown as KeyedTable<C>;
}
