const plainDecoder = new TextDecoder();
const wideDecoder = new TextDecoder('utf-16le', { ignoreBOM: true });

/**
 * Gathers the texts of many rows and decodes them in two calls. A call for each text would take longer than all
 * the rest of reading a table. ASCII stays apart from other texts, as it needs half the memory.
 */
export class TextPool {
  private readonly plain: Uint8Array;
  /** UTF-16, made when the first text needs it. */
  private wide: Uint16Array | undefined;
  private plainLength = 0;
  private wideLength = 0;
  private plainText = '';
  private wideText = '';
  private plainRead = 0;
  private wideRead = 0;

  constructor(private readonly bytes: Uint8Array) {
    this.plain = new Uint8Array(bytes.length);
  }

  /** Takes a text in UTF-8 and answers the ticket for which `next` gives it back. */
  add(start: number, end: number): number {
    const { bytes, plain } = this;
    let to = this.plainLength;
    for (let i = start; i < end; i++) {
      const byte = bytes[i];
      if (byte > 127) return this.addWide(start, end);
      plain[to++] = byte;
    }
    this.plainLength = to;
    return to;
  }

  /** All texts have been added: from now on they are given back. */
  open(): void {
    this.plainText = plainDecoder.decode(this.plain.subarray(0, this.plainLength));
    this.wideText = this.wide ? wideDecoder.decode(this.wide.subarray(0, this.wideLength)) : '';
    this.plainLength = this.plainRead = 0;
    this.wideLength = this.wideRead = 0;
  }

  /** Gives back the next text. They come in the order in which they were added. */
  next(ticket: number): string {
    if (ticket >= 0) {
      const start = this.plainRead;
      this.plainRead = ticket;
      return this.plainText.substring(start, ticket);
    }
    const start = this.wideRead;
    this.wideRead = -ticket;
    return this.wideText.substring(start, -ticket);
  }

  private addWide(start: number, end: number): number {
    const { bytes } = this;
    this.wide ??= new Uint16Array(bytes.length);
    const { wide } = this;
    let to = this.wideLength;
    for (let i = start; i < end; ) {
      const byte = bytes[i++];
      if (byte < 128) wide[to++] = byte;
      else if (byte < 0xe0) wide[to++] = ((byte & 31) << 6) | (bytes[i++] & 63);
      else if (byte < 0xf0) {
        wide[to++] = (byte << 12) | ((bytes[i] & 63) << 6) | (bytes[i + 1] & 63);
        i += 2;
      } else {
        const code = ((byte & 7) << 18) | ((bytes[i] & 63) << 12) | ((bytes[i + 1] & 63) << 6) | (bytes[i + 2] & 63);
        wide[to++] = 0xd800 | (((code - 0x10000) >> 10) & 1023);
        wide[to++] = 0xdc00 | (code & 1023);
        i += 3;
      }
    }
    this.wideLength = to;
    return -to;
  }
}
