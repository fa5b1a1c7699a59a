/** Number of characters up to which copying an ASCII text in a loop is faster than calling the encoder. */
const SHORT_TEXT = 64;

const encoder = new TextEncoder();

/** Writes bytes for `BinaryReader`. Whole numbers that are too large for their width lose their high bits. */
export class BinaryWriter {
  private bytes = new Uint8Array(64);
  private view = new DataView(this.bytes.buffer);
  private length = 0;

  constructor(private readonly littleEndian = false) {}

  /** A copy of the bytes that were written since the last `clear`. */
  get buffer(): Uint8Array<ArrayBuffer> {
    return this.bytes.slice(0, this.length);
  }

  /** Starts anew, but keeps the buffer for reuse. */
  clear(): this {
    this.length = 0;
    return this;
  }

  writeByte(value: number): void {
    // `grow` must come before the access to `bytes`, which it may replace.
    const at = this.grow(1);
    this.bytes[at] = value;
  }

  writeShort(value: number): void {
    const at = this.grow(2);
    this.view.setUint16(at, value, this.littleEndian);
  }

  writeInt(value: number): void {
    const at = this.grow(4);
    this.view.setInt32(at, value, this.littleEndian);
  }

  writeLong(value: number): void {
    const at = this.grow(8);
    this.view.setInt32(this.littleEndian ? at + 4 : at, Math.floor(value / 2 ** 32), this.littleEndian);
    this.view.setUint32(this.littleEndian ? at : at + 4, value, this.littleEndian);
  }

  writeNumber(value: number): void {
    const at = this.grow(8);
    this.view.setFloat64(at, value, this.littleEndian);
  }

  /** The text in UTF-8 after its length in bytes. */
  writeString(text: string): void {
    if (text.length <= SHORT_TEXT && this.writeShortText(text)) return;
    const bytes = encoder.encode(text);
    this.writeCount(bytes.length);
    this.writeBytes(bytes);
  }

  writeBytes(bytes: Uint8Array): void {
    const at = this.grow(bytes.length);
    this.bytes.set(bytes, at);
  }

  /** Writes a text if it has only ASCII characters. Otherwise it writes nothing and returns false. */
  private writeShortText(text: string): boolean {
    const start = this.grow(1 + text.length);
    const { bytes } = this;
    bytes[start] = text.length;
    for (let i = 0; i < text.length; i++) {
      const code = text.charCodeAt(i);
      if (code > 127) {
        this.length = start;
        return false;
      }
      bytes[start + 1 + i] = code;
    }
    return true;
  }

  /** Writes seven bits per byte, the lowest first. The top bit of a byte says that more follow. */
  private writeCount(count: number): void {
    let rest = count;
    for (; rest > 127; rest = Math.floor(rest / 128)) this.writeByte((rest & 127) | 128);
    this.writeByte(rest);
  }

  /** Makes room for a number of bytes. Returns the place where it begins. */
  private grow(count: number): number {
    const start = this.length;
    const end = start + count;
    if (end > this.bytes.length) {
      const larger = new Uint8Array(Math.max(end, this.bytes.length * 2));
      larger.set(this.bytes);
      this.bytes = larger;
      this.view = new DataView(larger.buffer);
    }
    this.length = end;
    return start;
  }
}
