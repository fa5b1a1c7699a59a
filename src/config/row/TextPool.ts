/** Number of characters decoded at a time; larger chunks aren't faster. */
const CHUNK_SIZE = 1 << 15;
/** The top bit of each of four bytes; none is set in ASCII. */
const TOP_BITS = 0x80808080 | 0;

const plainDecoder = new TextDecoder();
const wideDecoder = new TextDecoder('utf-16le', { ignoreBOM: true });

/**
 * Gathers the texts of many rows and decodes them together: a call of the decoder for each would take longer than
 * all the rest of reading a table. ASCII stays apart from other texts, as it needs half the memory.
 */
export class TextPool {
  private plain: DataView<ArrayBuffer>;
  /** Texts that aren't ASCII, in UTF-16. */
  private wide: Uint16Array<ArrayBuffer>;
  private plainLength = 0;
  private wideLength = 0;
  private plainText = '';
  private wideText = '';

  private readonly view: DataView;

  constructor(private readonly bytes: Uint8Array) {
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
    // Most tables are far smaller than a chunk.
    const room = Math.min(2 * CHUNK_SIZE, bytes.length);
    this.plain = new DataView(new ArrayBuffer(room));
    this.wide = new Uint16Array(room);
  }

  /** Whether there is enough text to decode. */
  get isFull(): boolean {
    return this.plainLength > CHUNK_SIZE || this.wideLength > CHUNK_SIZE;
  }

  /** Adds a UTF-8 text. Returns the ticket for which `next` gives it back. */
  add(start: number, end: number): number {
    this.makeRoom(end - start);
    const { view, plain } = this;
    let to = this.plainLength;
    let i = start;
    for (; i + 3 < end; i += 4) {
      const word = view.getInt32(i);
      if (word & TOP_BITS) return this.addWide(start, end);
      plain.setInt32(to, word);
      to += 4;
    }
    for (; i < end; i++) {
      const byte = view.getUint8(i);
      if (byte > 127) return this.addWide(start, end);
      plain.setUint8(to++, byte);
    }
    this.plainLength = to;
    return to;
  }

  /** Decodes the texts. `next` must take out all of them before others are added. */
  open(): void {
    this.plainText = plainDecoder.decode(new Uint8Array(this.plain.buffer, 0, this.plainLength));
    this.wideText = wideDecoder.decode(this.wide.subarray(0, this.wideLength));
    this.close();
  }

  /** Returns the next text, in the order in which they were added. */
  next(ticket: number): string {
    if (ticket >= 0) {
      const start = this.plainLength;
      this.plainLength = ticket;
      return this.plainText.substring(start, ticket);
    }
    const start = this.wideLength;
    this.wideLength = -ticket;
    return this.wideText.substring(start, -ticket);
  }

  /** Empties the pool for further texts. */
  close(): void {
    this.plainLength = 0;
    this.wideLength = 0;
  }

  private addWide(start: number, end: number): number {
    const { bytes, wide } = this;
    let to = this.wideLength;
    for (let i = start; i < end; ) {
      const byte = bytes[i++];
      if (byte < 0x80) wide[to++] = byte;
      else if (byte < 0xe0) wide[to++] = ((byte & 31) << 6) | (bytes[i++] & 63);
      else if (byte < 0xf0) {
        wide[to++] = (byte << 12) | ((bytes[i] & 63) << 6) | (bytes[i + 1] & 63);
        i += 2;
      } else {
        const high = ((byte & 7) << 8) | ((bytes[i] & 63) << 2) | ((bytes[i + 1] & 63) >> 4);
        wide[to++] = 0xd800 | ((high - 64) & 1023);
        wide[to++] = 0xdc00 | ((bytes[i + 1] & 15) << 6) | (bytes[i + 2] & 63);
        i += 3;
      }
    }
    this.wideLength = to;
    return -to;
  }

  /** Enlarges the buffers if a text doesn't fit, as a single one may be longer than a chunk. */
  private makeRoom(length: number): void {
    if (this.plainLength + length > this.plain.byteLength) {
      const larger = new Uint8Array(2 * this.plain.byteLength + length);
      larger.set(new Uint8Array(this.plain.buffer));
      this.plain = new DataView(larger.buffer);
    }
    if (this.wideLength + length > this.wide.length) {
      const larger = new Uint16Array(2 * this.wide.length + length);
      larger.set(this.wide);
      this.wide = larger;
    }
  }
}
