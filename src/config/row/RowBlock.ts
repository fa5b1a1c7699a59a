import { List } from '#framework/runtime/List';
import { CellKind, type Column } from '../column/Column';
import { localise } from '../column/localise';
import { UnreadRewards } from '../column/rewards';
import { TextPool } from './TextPool';

/** Fewest bytes that a cell takes, by its kind. */
const leastBytes: Record<CellKind, number> = [4, 8, 8, 1, 1, 1, 1, 4, 4, 16];

const decoder = new TextDecoder('utf-8', { ignoreBOM: true });

/** The rows of one table as they stand in a file, read a group at a time. */
export class RowBlock {
  /** What was wrong with the bytes. The rows before it have been read. */
  failure: unknown;
  private readonly view: DataView;
  private readonly kinds: readonly CellKind[];
  private readonly texts: TextPool;
  private at = 0;

  constructor(
    private readonly bytes: Uint8Array,
    private readonly columns: readonly Column[],
  ) {
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
    this.kinds = columns.map((column) => column.kind);
    this.texts = new TextPool(bytes);
  }

  /** Bytes that no row has taken yet. */
  get left(): number {
    return this.bytes.length - this.at;
  }

  /** The cells of the next rows in one array, row after row. */
  read(rows: number): unknown[] {
    const width = this.kinds.length;
    const rowBytes = this.kinds.reduce((sum: number, kind) => sum + leastBytes[kind], 0);
    // Filled, because an array of numbers alone would have to be rebuilt for the first text.
    let cells: unknown[] = [];
    try {
      if (!(rows >= 0 && rows * rowBytes <= this.left)) throw new RangeError(`${rows} rows in ${this.left} bytes`);
      cells = new Array<unknown>(rows * width).fill(undefined);
      this.readNumbers(cells);
    } catch (error) {
      this.failure = error;
    }
    return cells;
  }

  /** Fills all cells but the texts, which get tickets of the pool. */
  private readNumbers(cells: unknown[]): void {
    const { kinds, columns } = this;
    const width = kinds.length;
    for (let i = 0, column = 0; i < cells.length; i++) {
      const kind = kinds[column];
      if (kind === CellKind.Int) cells[i] = this.readInt();
      else if (kind >= CellKind.String && kind <= CellKind.Json) cells[i] = this.poolText();
      else cells[i] = this.readElement(columns[column]);
      if (++column === width) column = 0;
    }
  }

  private readInt(): number {
    const { at } = this;
    this.at = at + 4;
    return this.view.getInt32(at);
  }

  private poolText(): number {
    const end = this.readLength() + this.at;
    const start = this.at;
    this.at = end;
    return this.texts.add(start, end);
  }
  private readLength(): number {
    let length = this.bytes[this.at++];
    if (length > 127) {
      length &= 127;
      for (let scale = 128; ; scale *= 128) {
        const byte = this.bytes[this.at++];
        length += (byte & 127) * scale;
        if (!(byte > 127)) break;
      }
    }
    if (!(length <= this.left)) throw new RangeError('A text is longer than its table');
    return length;
  }
  private readElement(column: Column): unknown {
    return 0;
  }
  readTexts(cells: unknown[]): void {
    this.texts.open();
    const { kinds, texts } = this;
    const width = kinds.length;
    const { plainText, wideText } = texts as any;
    let plain = 0, wide = 0;
    for (let i = 0, column = 0; i < cells.length; i++) {
      const kind = kinds[column];
      if (kind >= CellKind.String && kind <= CellKind.Json) {
        const ticket = cells[i] as number;
        let text;
        if (ticket >= 0) { text = plainText.substring(plain, ticket); plain = ticket }
        else { text = wideText.substring(wide, -ticket); wide = -ticket }
        if (kind === CellKind.Localised) cells[i] = localise(text);
        else if (kind === CellKind.Json) cells[i] = text === '' ? [] : JSON.parse(text);
        else cells[i] = text;
      }
      if (++column === width) column = 0;
    }
  }
}
