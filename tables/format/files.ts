import { languageTables } from '#config/languageTables';
import { mainTables } from '#config/mainTables';
import { preloadTables } from '#config/preloadTables';
import type { TableClass } from '#config/row/Table';
import { BinaryWriter } from '#runtime/codec/BinaryWriter';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import type { TableContent } from './TableContent';
import { writeRows } from './writeRows';

/** What players see of an export: the branch, directly followed by the version. */
export interface FileHeader {
  readonly version: number;
  readonly branch: string;
}

type Contents = readonly TableContent[];

/** The file of nearly all tables. Contents may stand in any order, and a table's rows in several of them. */
export const mainFile = (header: FileHeader, contents: Contents) =>
  QuickLZ.compress(mainBytes(header, contents));

/** The constants and error codes that are needed before the main file is there. */
export const preloadFile = (header: FileHeader, contents: Contents) =>
  QuickLZ.compress(preloadBytes(header, contents));

/** The translations of one language. */
export const languageFile = (header: FileHeader, contents: Contents) =>
  QuickLZ.compress(bytesOf(languageTables, header, contents));

/** The same before they are packed, which takes longest. */
export const mainBytes = (header: FileHeader, contents: Contents) => bytesOf(mainTables, header, contents);
export const preloadBytes = (header: FileHeader, contents: Contents) =>
  bytesOf(preloadTables, header, contents);

function bytesOf(
  tables: readonly TableClass[],
  { version, branch }: FileHeader,
  contents: Contents,
): Uint8Array<ArrayBuffer> {
  const stranger = contents.find(({ table }) => !tables.includes(table));
  if (stranger) throw new TypeError(`${stranger.table.name} doesn't belong into this file`);
  const writer = new BinaryWriter();
  writer.writeInt(version);
  writer.writeString(branch);
  for (const table of tables) {
    const rows = contents.filter((content) => content.table === table).flatMap((content) => content.rows);
    const bytes = writeRows({ table, rows });
    writer.writeInt(bytes.length);
    writer.writeInt(rows.length);
    writer.writeBytes(bytes);
  }
  return writer.buffer;
}
