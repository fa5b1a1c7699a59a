import type { BinaryReader } from '#runtime/codec/BinaryReader';
import { Dictionary, type DictionaryKey } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import type { ConfigParserOutVo } from '../ConfigParserOutVo';
import type { Columns } from '../column/Column';
import { addColumns, Row } from './Row';
import { RowBlock } from './RowBlock';
import { tableError } from './tableError';

type Store = Dictionary<DictionaryKey, Row> | List<Row>;

/** The members of a table class that the parsers and the writer use. */
export interface TableClass<C extends Columns = Columns> {
  readonly name: string;
  /** In the order of the file. */
  readonly columns: C;
  readonly isKeyed: boolean;
  /** Cost of reading a row: the sum of its columns' weights. */
  readonly weight: number;
  init(reader: BinaryReader, byteLength: number, rowCount: number): void;
  parse(block: RowBlock, budget: number, count: number, out: ConfigParserOutVo): void;
  clear(): void;
}

/** Makes the class of a table, whose instances are the rows. */
export function makeTable(columns: Columns, isKeyed: boolean) {
  const weight = Object.values(columns).reduce((sum, column) => sum + column.weight, 0);
  const width = Object.keys(columns).length;

  class Table extends Row {
    static readonly columns = columns;
    static readonly isKeyed = isKeyed;
    static readonly weight = weight;
    private static _store: Store = isKeyed ? new Dictionary() : new List();
    /** The bytes of a table that hasn't been accessed yet. */
    private static _buffer: RowBlock | undefined;
    private static _count = 0;

    /** The row for a key, or at a position where the table has no key. */
    static get(key: DictionaryKey): Row | undefined {
      if (Table._buffer) this.tryToInit();
      return Table._store.get(key as number);
    }

    /** All rows in the order of the file. */
    static get store(): Store {
      this.tryToInit();
      return Table._store;
    }

    /** Keeps the bytes of the rows until the first access. */
    static init(reader: BinaryReader, byteLength: number, rowCount: number): void {
      this.clear();
      Table._buffer = new RowBlock(reader.readBytes(byteLength), this);
      Table._count = rowCount;
    }

    /** Reads as many rows as the budget allows, and at least one. `count` is the number of rows left. */
    static parse(block: RowBlock, budget: number, count: number, out: ConfigParserOutVo): void {
      const rows = Math.min(Math.ceil(budget / weight), count);
      out.doCount = rows;
      out.doRow = rows * weight;
      this.parseGroup(block, rows, count);
    }

    /** Reads rows and adds them to the store. Throws when the bytes aren't rows of this table. */
    static parseGroup(block: RowBlock, rows: number, count: number): void {
      const store = Table._store;
      const cells = block.read(rows);
      for (let i = 0; i < cells.length; i += width) {
        const row = new this(cells, i);
        if (store instanceof List) store.add(row);
        else store.add(cells[i] as DictionaryKey, row);
      }
      if (rows === count || block.failure) Object.freeze(store);
      if (block.failure) throw block.failure;
      if (rows === count && block.left) throw new RangeError(`${block.left} bytes are left over`);
    }

    static tryToInit(): void {
      const block = Table._buffer;
      const count = Table._count;
      if (!block) return;
      Table._buffer = undefined;
      try {
        this.parseGroup(block, count, count);
      } catch (error) {
        LogMgr.logError(tableError(this.name), error);
      }
    }

    /** Starts with a new, empty store. References to the old one keep its rows. */
    static clear(): void {
      Table._store = isKeyed ? new Dictionary() : new List();
      Table._buffer = undefined;
    }
  }
  addColumns(Table.prototype, columns);
  return Table;
}
