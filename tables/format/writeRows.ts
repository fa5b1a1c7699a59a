import { BinaryWriter } from '#runtime/codec/BinaryWriter';
import type { TableContent } from './TableContent';
import { writeCell } from './writeCell';

/** The bytes of a table in a file. Errors name the table, the row and the column. */
export function writeRows({ table, rows }: TableContent): Uint8Array<ArrayBuffer> {
  const writer = new BinaryWriter();
  const columns = Object.entries(table.columns);
  const keys = new Set<unknown>();
  rows.forEach((row, i) => {
    const values = row as Record<string, unknown>;
    const key = values[columns[0][0]];
    const place = `${table.name}, row ${i} (${columns[0][0]} ${key})`;
    for (const name in values) {
      if (!(name in table.columns))
        throw new TypeError(`${place} has a column "${name}" that the table doesn't know`);
    }
    if (table.isKeyed && keys.has(key)) throw new TypeError(`${place}: an earlier row has the same key`);
    keys.add(key);
    for (const [name, column] of columns) {
      try {
        writeCell(writer, column, values[name]);
      } catch (error) {
        throw new TypeError(`${place}, column "${name}": ${(error as Error).message}`);
      }
    }
  });
  return writer.buffer;
}
