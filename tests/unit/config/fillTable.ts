import type { Columns, WrittenRow } from '#config/column/Column';
import type { TableClass } from '#config/row/Table';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { blank } from '#tables/format/TableContent';
import { writeRows } from '#tables/format/writeRows';

/** Replaces a table's rows. Columns that don't matter for a test may be omitted; they are blank then. */
export function fillTable<C extends Columns>(
  table: TableClass<C>,
  list: readonly Partial<WrittenRow<C>>[],
): void {
  const rows = list.map((row) => ({ ...blank(table), ...row }));
  const bytes = writeRows({ table, rows });
  const reader = new BinaryReader();
  reader.init(bytes);
  table.init(reader, bytes.length, rows.length);
}
