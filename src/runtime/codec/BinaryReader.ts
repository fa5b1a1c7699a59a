import { readText } from './wire/readText';

/** Reads what `BinaryWriter` writes. Each read advances the position; one past the end throws a `RangeError`. */
export class BinaryReader {
  private bytes: Uint8Array = new Uint8Array();
  private view: DataView = new DataView(this.bytes.buffer);
  private littleEndian = false;
  private position = 0;

  /** Starts at the first byte. The bytes are not copied. */
  init(bytes: Uint8Array, littleEndian = false): void {
    // A plain view, because some hosts hand over arrays whose `slice` doesn't copy.
    this.bytes = new Uint8Array(bytes.buffer, bytes.byteOffset, bytes.length);
    this.view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
    this.littleEndian = littleEndian;
    this.position = 0;
  }

  /** Releases the bytes. */
  clear(): void {
    this.init(new Uint8Array());
  }

  /** Position of the next read. It may be set beyond the end, where every read fails. */
  get offset(): number {
    return this.position;
  }
  set offset(value: number) {
    if (!(value >= 0)) throw new RangeError(`Invalid offset: ${value}`);
    this.position = value;
  }

  get length(): number {
    return this.bytes.length;
  }

  get isReadEnd(): boolean {
    return this.position >= this.bytes.length;
  }

  /** 0 to 255. */
  readByte(): number {
    return this.bytes[this.take(1)];
  }

  /** 0 to 65535. */
  readShort(): number {
    return this.view.getUint16(this.take(2), this.littleEndian);
  }

  /** 32 bits with a sign. */
  readInt(): number {
    return this.view.getInt32(this.take(4), this.littleEndian);
  }

  /** 64 bits with a sign. Values beyond 2^53 are rounded. */
  readLong(): number {
    const at = this.take(8);
    const high = this.view.getInt32(this.littleEndian ? at + 4 : at, this.littleEndian);
    const low = this.view.getUint32(this.littleEndian ? at : at + 4, this.littleEndian);
    return high * 2 ** 32 + low;
  }

  /** A real number of 64 bits. */
  readNumber(): number {
    return this.view.getFloat64(this.take(8), this.littleEndian);
  }

  /** A text in UTF-8 after its length in bytes. */
  readString(): string {
    const length = this.readCount();
    const start = this.take(length);
    return readText(this.bytes, start, start + length);
  }

  /** A copy of the next bytes, or of all that are left. */
  readBytes(length = Math.max(this.length - this.position, 0)): Uint8Array<ArrayBuffer> {
    const start = this.take(length);
    return this.bytes.slice(start, start + length);
  }

  /** Reads seven bits per byte, the lowest first. The top bit of a byte says that more follow. */
  private readCount(): number {
    let count = 0;
    for (let scale = 1; scale <= 2 ** 28; scale *= 128) {
      const byte = this.readByte();
      count += (byte & 127) * scale;
      if (byte < 128) return count;
    }
    throw new RangeError(`Invalid length of a text at ${this.position - 5}`);
  }

  /** Advances the position by a number of bytes. Returns the place to read them from. */
  private take(count: number): number {
    const start = this.position;
    const end = start + count;
    if (!(count >= 0 && end <= this.bytes.length)) {
      throw new RangeError(`Cannot read ${count} bytes at ${start} of ${this.bytes.length}`);
    }
    this.position = end;
    return start;
  }
}
