import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { CellKind, type Column, type Columns } from '../column/Column';
import { localise } from '../column/localise';
import { UnreadRewards } from '../column/rewards';
import { TextPool } from './TextPool';
import { tableError } from './tableError';

/** Minimum number of bytes in a cell, by its kind. */
const minBytes: Record<CellKind, number> = [4, 8, 8, 16, 4, 4, 1, 1, 1, 1];

const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

const isText = (kind: CellKind) => kind >= CellKind.String;

/** The bytes of a table's rows. They are read in order, a group of rows at a time. */
export class RowBlock {
  /** Error in the bytes. Rows before it have been read. */
  failure: unknown;
  private readonly columns: readonly Column[];
  private readonly kinds: readonly CellKind[];
  private readonly textColumns: readonly number[];
  private readonly view: DataView;
  private readonly rewards: number[] = [];
  private at = 0;

  constructor(
    private readonly bytes: Uint8Array,
    private readonly table: { readonly name: string; readonly columns: Columns },
  ) {
    this.columns = Object.values(table.columns);
    this.kinds = this.columns.map((column) => column.kind);
    this.textColumns = [...this.kinds.keys()].filter((i) => isText(this.kinds[i]));
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  }

  /** Number of bytes not read yet. */
  get left(): number {
    return this.bytes.length - this.at;
  }

  /** Reads the next rows, and returns their cells in one array, row after row. */
  read(rows: number): unknown[] {
    const width = this.kinds.length;
    const texts = new TextPool(this.bytes);
    let cells: unknown[] = [];
    let read = 0;
    let complete = 0;
    try {
      this.checkRoom(rows);
      // Filled, because an array that holds only numbers would be rebuilt for its first text.
      cells = new Array<unknown>(rows * width).fill(undefined);
      for (; read < cells.length; read += width) {
        if (texts.isFull) {
          this.fillTexts(cells, complete, read, texts);
          complete = read;
        }
        this.readRow(cells, read, texts);
      }
    } catch (error) {
      this.failure = error;
    }
    this.fillTexts(cells, complete, read, texts);
    cells.length = read;
    return cells;
  }

  /** Throws if a damaged count would allocate far too much memory. */
  private checkRoom(rows: number): void {
    const least = this.kinds.reduce((sum: number, kind) => sum + minBytes[kind], 0);
    if (!(rows >= 0 && rows * least <= this.left))
      throw new RangeError(`${rows} rows don't fit into ${this.left} bytes`);
  }

  /** Reads a row. Its texts are decoded later, together with others; until then the cells hold tickets for them. */
  private readRow(cells: unknown[], start: number, texts: TextPool): void {
    const { kinds } = this;
    for (let i = 0; i < kinds.length; i++) {
      const kind = kinds[i];
      if (kind === CellKind.Int) cells[start + i] = this.readInt();
      else if (isText(kind)) {
        const length = this.readLength();
        cells[start + i] = length ? texts.add(this.at, this.at + length) : '';
        this.at += length;
      } else cells[start + i] = this.readOther(this.columns[i]);
    }
  }

  /** Replaces the tickets in the text cells by the decoded texts. */
  private fillTexts(cells: unknown[], start: number, end: number, texts: TextPool): void {
    const { kinds, textColumns } = this;
    texts.open();
    for (let row = start; row < end; row += kinds.length) {
      for (let i = 0; i < textColumns.length; i++) {
        const column = textColumns[i];
        const kind = kinds[column];
        const ticket = cells[row + column] as number | '';
        const text = ticket === '' ? '' : texts.next(ticket);
        cells[row + column] = kind >= CellKind.Localised ? this.readText(kind, text) : text;
      }
    }
    texts.close();
  }

  private readInt(): number {
    const { at } = this;
    this.at = at + 4;
    return this.view.getInt32(at);
  }

  private readLong(): number {
    return this.readInt() * 2 ** 32 + (this.readInt() >>> 0);
  }

  private readNumber(): number {
    const { at } = this;
    this.at = at + 8;
    return this.view.getFloat64(at);
  }

  /** The length of a text: seven bits a byte, the lowest first; the top bit says that more follow. */
  private readLength(): number {
    let byte = this.bytes[this.at++];
    let length = byte & 127;
    for (let scale = 128; byte > 127; scale *= 128) {
      byte = this.bytes[this.at++];
      length += (byte & 127) * scale;
    }
    if (!(length <= this.left)) throw new RangeError('A text is longer than its table');
    return length;
  }

  private readOther(column: Column): unknown {
    switch (column.kind) {
      case CellKind.Int:
        return this.readInt();
      case CellKind.Long:
        return this.readLong();
      case CellKind.Number:
        return this.readNumber();
      case CellKind.List:
        return this.readList(column.element as Column);
      case CellKind.Rewards:
        return this.readRewards();
      case CellKind.Vector:
        return Object.freeze({ x: this.readNumber(), y: this.readNumber() });
      default: {
        const length = this.readLength();
        this.at += length;
        return this.readText(column.kind, decoder.decode(this.bytes.subarray(this.at - length, this.at)));
      }
    }
  }

  private readList(element: Column): List<unknown> | undefined {
    const count = this.readInt();
    if (count <= 0) return undefined;
    const list = new List<unknown>();
    for (let i = 0; i < count; i++) list.add(this.readOther(element));
    return Object.freeze(list);
  }

  private readRewards(): UnreadRewards {
    const { rewards } = this;
    const start = rewards.length;
    for (let left = this.readInt(); left > 0; left--) {
      rewards.push(this.readInt());
      rewards.push(this.readInt());
      rewards.push(this.readLong());
    }
    return new UnreadRewards(rewards, start, rewards.length);
  }

  private readText(kind: CellKind, text: string): unknown {
    if (kind === CellKind.Localised) return localise(text);
    if (kind !== CellKind.Json) return text;
    if (text === '') return [];
    try {
      return JSON.parse(text);
    } catch (error) {
      // A single invalid cell doesn't discard the table.
      LogMgr.logError(tableError(this.table.name), text, error);
      return [];
    }
  }
}
