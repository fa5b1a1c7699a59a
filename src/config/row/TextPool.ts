/** So much text is decoded at a time. More wouldn't be faster. */
const ENOUGH = 1 << 15;

const plainDecoder = new TextDecoder();
const wideDecoder = new TextDecoder('utf-16le', { ignoreBOM: true });

/**
 * Gathers the texts of many rows and decodes them together: a call of the decoder for each would take longer than
 * all the rest of reading a table. ASCII stays apart from other texts, as it needs half the memory.
 */
export class TextPool {
  private plain = new Uint8Array(2 * ENOUGH);
  /** UTF-16. */
  private wide = new Uint16Array(2 * ENOUGH);
  private plainLength = 0;
  private wideLength = 0;
  private plainText = '';
  private wideText = '';

  constructor(private readonly bytes: Uint8Array) {}

  /** Time to take the texts out. */
  get isFull(): boolean {
    return this.plainLength > ENOUGH || this.wideLength > ENOUGH;
  }

  /** Takes a text in UTF-8 and answers the ticket for which `next` gives it back. */
  add(start: number, end: number): number {
    const { bytes } = this;
    let to = this.plainLength;
    if (to + end - start > this.plain.length) this.plain = grown(this.plain, end - start);
    const { plain } = this;
    for (let i = start; i < end; i++) {
      const byte = bytes[i];
      if (byte > 127) return this.addWide(start, end);
      plain[to++] = byte;
    }
    this.plainLength = to;
    return to;
  }

  /** From now on the texts are taken out, all of them, before others are added. */
  open(): void {
    this.plainText = plainDecoder.decode(this.plain.subarray(0, this.plainLength));
    this.wideText = wideDecoder.decode(this.wide.subarray(0, this.wideLength));
    this.plainLength = this.wideLength = 0;
  }

  /** Gives back the next text. They come in the order in which they were added. */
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

  /** Gets ready for further texts. */
  close(): void {
    this.plainLength = this.wideLength = 0;
  }

  private addWide(start: number, end: number): number {
    const { bytes } = this;
    let to = this.wideLength;
    if (to + end - start > this.wide.length) this.wide = grown(this.wide, end - start);
    const { wide } = this;
    for (let i = start; i < end; ) {
      const byte = bytes[i++];
      if (byte < 0x80) wide[to++] = byte;
      else if (byte < 0xe0) wide[to++] = ((byte & 31) << 6) | (bytes[i++] & 63);
      else if (byte < 0xf0) {
        wide[to++] = (byte << 12) | ((bytes[i] & 63) << 6) | (bytes[i + 1] & 63);
        i += 2;
      } else {
        const high = ((byte & 7) << 18) | ((bytes[i] & 63) << 12) | ((bytes[i + 1] & 63) << 6);
        wide[to++] = 0xd800 | (((high - 0x10000) >> 10) & 1023);
        wide[to++] = 0xdc00 | ((high | (bytes[i + 2] & 63)) & 1023);
        i += 3;
      }
    }
    this.wideLength = to;
    return -to;
  }
}

function grown<T extends Uint8Array | Uint16Array>(units: T, by: number): T {
  const larger = new (units.constructor as new (length: number) => T)(2 * units.length + by);
  larger.set(units);
  return larger;
}
