import { languageTables } from '#config/languageTables';
import { mainTables } from '#config/mainTables';
import { preloadTables } from '#config/preloadTables';
import type { TableClass } from '#config/row/Table';
import { BinaryWriter } from '#runtime/codec/BinaryWriter';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import type { TableContent } from './TableContent';
import { writeRows } from './writeRows';

/** Names an export. Players see the branch, directly followed by the version. */
interface FileHeader {
  readonly version: number;
  readonly branch: string;
}

type Contents = readonly TableContent[];

/** Packed file with nearly all tables. Contents come in any order, and several may hold rows of one table. */
export const mainFile = (header: FileHeader, contents: Contents) =>
  QuickLZ.compress(mainBytes(header, contents));

/** Packed file with the constants and error codes that are needed before the main file has loaded. */
export const preloadFile = (header: FileHeader, contents: Contents) =>
  QuickLZ.compress(preloadBytes(header, contents));

/** Packed file with the translations of one language. */
export const languageFile = (header: FileHeader, contents: Contents) =>
  QuickLZ.compress(bytesOf(languageTables, header, contents));

/** Unpacked bytes of the main and the preload file, as packing is the slowest step. */
export const mainBytes = (header: FileHeader, contents: Contents) => bytesOf(mainTables, header, contents);
export const preloadBytes = (header: FileHeader, contents: Contents) =>
  bytesOf(preloadTables, header, contents);

function bytesOf(
  tables: readonly TableClass[],
  { version, branch }: FileHeader,
  contents: Contents,
): Uint8Array<ArrayBuffer> {
  const misplaced = contents.find(({ table }) => !tables.includes(table));
  if (misplaced) throw new TypeError(`${misplaced.table.name} doesn't belong into this file`);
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
