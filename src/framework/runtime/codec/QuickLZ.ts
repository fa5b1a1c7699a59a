/** The end of the original always stands as it is: no match starts this close to it, or reaches this far. */
const NO_MATCH_START = 10;
const NO_MATCH = 4;
/** Unless the caller expects more or less. */
const LONGEST = 64 << 20;

class Damaged extends Error {
  constructor(what: string) {
    super(`Damaged compressed data: ${what}`);
  }
}

/** Unpacks data tables and large replies. */
export class QuickLZ {
  /** Raises an error when the data are damaged, or longer than the caller expects once they are unpacked. */
  static decompress(bytes: Uint8Array, longest = LONGEST): Uint8Array<ArrayBuffer> {
    const flags = bytes[0];
    const start = flags & 2 ? 9 : 3;
    if (bytes.length < start) throw new Damaged('no header');
    const packedSize = flags & 2 ? uint32(bytes, 1) : bytes[1];
    const size = flags & 2 ? uint32(bytes, 5) : bytes[2];
    if (packedSize !== bytes.length) throw new Damaged(`${bytes.length} bytes instead of ${packedSize}`);
    if (size > longest) throw new Damaged(`${size} bytes are more than ${longest}`);
    if (flags & 1) return unpack(bytes, start, size, (flags >> 2) & 3);
    if (size !== bytes.length - start) throw new Damaged('the sizes differ');
    return new Uint8Array(bytes.subarray(start));
  }
}

function uint32(bytes: Uint8Array, at: number): number {
  return (bytes[at] | (bytes[at + 1] << 8) | (bytes[at + 2] << 16) | (bytes[at + 3] << 24)) >>> 0;
}

function unpack(bytes: Uint8Array, start: number, size: number, level: number): Uint8Array<ArrayBuffer> {
  if (level !== 1 && level !== 3) throw new Damaged(`level ${level}`);
  const out = new Uint8Array(size);
  const slots = level === 1 ? new Slots(out) : undefined;
  const match = { source: 0, length: 0, used: 0 };
  let from = start;
  let to = 0;
  // Its bits say from the lowest up whether a byte or a match follows; a last 1 says that they are used up.
  let control = 1;
  while (to < size) {
    const isEnd = to >= size - NO_MATCH_START;
    if (control === 1) {
      // Writers may leave out what it says where nothing but bytes can follow.
      control = isEnd ? 2 ** 31 : uint32(bytes, from);
      from += 4;
    }
    const isMatch = (control & 1) === 1 && !isEnd;
    control >>>= 1;
    if (isMatch) {
      if (slots) slots.readMatch(bytes, from, match);
      else readMatch(bytes, from, to, match);
      const { source, length } = match;
      if (!(source >= 0 && source < to)) throw new Damaged('a match from nowhere');
      if (to + length > size - NO_MATCH) throw new Damaged('a match beyond the end');
      // Byte by byte from the front, because a match may take over what it has just written.
      for (let i = 0; i < length; i++) out[to + i] = out[source + i];
      slots?.passMatch(to, length);
      from += match.used;
      to += length;
    } else {
      out[to++] = bytes[from++];
      slots?.enterUpTo(to - 3);
    }
    if (from > bytes.length) throw new Damaged('it ends early');
  }
  return out;
}

interface Match {
  /** Where in the output it is copied from. */
  source: number;
  length: number;
  /** Bytes that it takes in the packed data. */
  used: number;
}

/** Level 3 tells how far back a match lies. The lowest bits tell how many bytes that takes. */
function readMatch(bytes: Uint8Array, from: number, to: number, match: Match): void {
  const word = uint32(bytes, from);
  const kind = word & 3;
  if (kind < 2) {
    match.source = to - (kind === 0 ? (word & 0xff) >> 2 : (word & 0xffff) >> 2);
    match.length = 3;
    match.used = kind + 1;
  } else if (kind === 2) {
    match.source = to - ((word & 0xffff) >> 6);
    match.length = 3 + ((word >> 2) & 15);
    match.used = 2;
  } else if ((word & 127) !== 3) {
    match.source = to - ((word >> 7) & 0x1ffff);
    match.length = 2 + ((word >> 2) & 31);
    match.used = 3;
  } else {
    match.source = to - (word >>> 15);
    match.length = 3 + ((word >> 7) & 255);
    match.used = 4;
  }
}

/** Level 1 names a slot that holds a place in the output. Reader and writer fill the slots alike. */
class Slots {
  private readonly places = new Int32Array(4096).fill(-1);
  /** The first place that has not been entered yet. */
  private next = 0;

  constructor(private readonly out: Uint8Array) {}

  readMatch(bytes: Uint8Array, from: number, match: Match): void {
    const word = bytes[from] | (bytes[from + 1] << 8);
    const length = word & 15;
    match.source = this.places[word >> 4];
    match.length = length ? length + 2 : bytes[from + 2];
    match.used = length ? 2 : 3;
  }

  enterUpTo(last: number): void {
    const { out } = this;
    for (; this.next <= last; this.next++) {
      const at = this.next;
      const word = out[at] | (out[at + 1] << 8) | (out[at + 2] << 16);
      this.places[((word >> 12) ^ word) & 4095] = at;
    }
  }

  /** The places inside a match are not entered. */
  passMatch(start: number, length: number): void {
    this.enterUpTo(start);
    this.next = start + length;
  }
}
