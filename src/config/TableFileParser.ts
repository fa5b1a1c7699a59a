import type { BinaryReader } from '#runtime/codec/BinaryReader';
import { Listener } from '#runtime/Listener';
import { ConfigParserOutVo } from './ConfigParserOutVo';
import { ConifgParserEventType } from './ConifgParserEventType';
import { RowBlock } from './row/RowBlock';
import type { TableClass } from './row/Table';
import { tableError } from './row/tableError';

/**
 * Reads a file of data tables: version and branch of the export, then for each table the length of its rows in
 * bytes, their number, and the rows. Tables are told apart only by their order. A parser reads one file, once.
 */
export abstract class TableFileParser extends Listener {
  /** In the order of the file. */
  protected abstract readonly tables: readonly TableClass[];

  /** Reads all rows. Returns whether all tables were present and complete. */
  writeBinaryDataImmediately(reader: BinaryReader): boolean {
    const out = new ConfigParserOutVo();
    return this.readTables(reader, (table, byteLength, rowCount) => {
      const block = new RowBlock(reader.readBytes(byteLength), table);
      table.parse(block, Number.MAX_SAFE_INTEGER, rowCount, out);
    });
  }

  /** Keeps the bytes of every table. Its rows are read on first access. */
  writeBinaryDataWhenRead(reader: BinaryReader): boolean {
    return this.readTables(reader, (table, byteLength, rowCount) => table.init(reader, byteLength, rowCount));
  }

  /** Removes the rows of an earlier file, so that they don't mix with the new ones. */
  protected clearTables(): void {
    for (const table of this.tables) table.clear();
  }

  protected readHeader(reader: BinaryReader): void {
    this.onHeader(reader.readInt(), reader.readString());
  }

  /** Called with the version and branch of the file. */
  protected onHeader(_version: number, _branch: string): void {}

  private readTables(
    reader: BinaryReader,
    read: (table: TableClass, byteLength: number, rowCount: number) => void,
  ): boolean {
    let [next] = this.tables;
    this.clearTables();
    this.dispatchEvent(ConifgParserEventType.Start);
    try {
      this.readHeader(reader);
      for (next of this.tables) read(next, reader.readInt(), reader.readInt());
    } catch (error) {
      this.logError(tableError(next.name), error);
      this.dispatchEvent(ConifgParserEventType.ReadTabelError);
      this.clearListeners();
      return false;
    }
    this.dispatchEvent(ConifgParserEventType.Complete);
    this.clearListeners();
    return true;
  }
}
