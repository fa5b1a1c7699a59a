/** Number of bytes at the end of the original in which no match may start. */
const MATCH_START_MARGIN = 10;
/** Number of bytes at the end of the original that no match may include. */
const MATCH_END_MARGIN = 4;
/** Default for the maximum size of unpacked data in bytes. */
const MAX_SIZE = 64 << 20;

class Damaged extends Error {
  constructor(what: string) {
    super(`Damaged compressed data: ${what}`);
  }
}

/** Unpacks data tables and large replies. */
export class QuickLZ {
  /** Throws an error when the data are damaged, or larger than `maxSize` bytes when unpacked. */
  static decompress(bytes: Uint8Array, maxSize = MAX_SIZE): Uint8Array<ArrayBuffer> {
    const flags = bytes[0];
    const start = flags & 2 ? 9 : 3;
    if (bytes.length < start) throw new Damaged('no header');
    const packedSize = flags & 2 ? uint32(bytes, 1) : bytes[1];
    const size = flags & 2 ? uint32(bytes, 5) : bytes[2];
    if (packedSize !== bytes.length) throw new Damaged(`${bytes.length} bytes instead of ${packedSize}`);
    if (size > maxSize) throw new Damaged(`${size} bytes are more than ${maxSize}`);
    if (flags & 1) return unpack(bytes, start, size, (flags >> 2) & 3);
    if (size !== bytes.length - start) throw new Damaged('the sizes differ');
    return new Uint8Array(bytes.subarray(start));
  }

  /** Packs at level 3, which unpacks fastest. Data that don't get smaller are stored unpacked. */
  static compress(bytes: Uint8Array): Uint8Array<ArrayBuffer> {
    const body = pack(bytes);
    const content = body ?? bytes;
    const packed = new Uint8Array(9 + content.length);
    const header = new DataView(packed.buffer);
    packed[0] = body ? 0x4f : 0x4e;
    header.setUint32(1, packed.length, true);
    header.setUint32(5, bytes.length, true);
    packed.set(content, 9);
    return packed;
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
  // Its bits say, from the lowest up, whether a match (1) or a byte (0) follows. A single 1 that is left marks its end.
  let control = 1;
  while (to < size) {
    const isEnd = to >= size - MATCH_START_MARGIN;
    if (control === 1) {
      // Near the end only bytes can follow, and the word there may have any content.
      control = isEnd ? 2 ** 31 : uint32(bytes, from);
      from += 4;
    }
    const isMatch = (control & 1) === 1 && !isEnd;
    control >>>= 1;
    if (isMatch) {
      if (slots) slots.readMatch(bytes, from, match);
      else readMatch(bytes, from, to, match);
      const { source, length } = match;
      if (!(source >= 0 && source < to)) throw new Damaged('a match outside the unpacked data');
      if (to + length > size - MATCH_END_MARGIN) throw new Damaged('a match beyond the end');
      // Copied byte by byte from the front, as a match may include bytes that it has just written.
      for (let i = 0; i < length; i++) out[to + i] = out[source + i];
      slots?.passMatch(to, length);
      from += match.used;
      to += length;
    } else {
      out[to++] = bytes[from++];
      slots?.enterUpTo(to - 3);
    }
    if (from > bytes.length) throw new Damaged('the data end early');
  }
  return out;
}

interface Match {
  /** Place in the output from which the match is copied. */
  source: number;
  length: number;
  /** Number of bytes that the match takes in the packed data. */
  used: number;
}

/** Reads a match of level 3, which gives the distance back to it. Its lowest bits tell how many bytes it takes. */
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

/** Places in the output by hash. A match of level 1 names a slot; reader and writer fill the slots in the same way. */
class Slots {
  private readonly places = new Int32Array(4096).fill(-1);
  /** The first place in the output that has not been entered yet. */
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

/** Number of steps (bytes and matches) that one control word describes. */
const STEPS = 31;
const MIN_MATCH = 3;
const MAX_MATCH = 258;
const MAX_DISTANCE = 2 ** 17 - 1;

/** Returns undefined when the bytes wouldn't get smaller. */
function pack(bytes: Uint8Array): Uint8Array | undefined {
  // The loop gives up at the original length, but may write a control word and a match beyond it.
  const out = new Uint8Array(bytes.length + 8);
  const view = new DataView(out.buffer);
  const history = new History(bytes);
  let control = 0;
  let controlAt = 0;
  let step = STEPS;
  let from = 0;
  let to = 0;
  while (from < bytes.length) {
    if (to >= bytes.length) return undefined;
    if (step === STEPS) {
      control = 0;
      controlAt = to;
      step = 0;
      to += 4;
    }
    const length =
      from < bytes.length - MATCH_START_MARGIN ? history.find(from, bytes.length - MATCH_END_MARGIN) : 0;
    if (length) {
      control |= 1 << step;
      const word = matchWord(history.distance, length);
      const used = matchSize(history.distance, length);
      for (let i = 0; i < used; i++) out[to++] = word >>> (8 * i);
    } else out[to++] = bytes[from];
    const next = from + (length || 1);
    while (from < next) history.enter(from++);
    step++;
    view.setUint32(controlAt, (control | (1 << STEPS)) >>> 0, true);
  }
  return to < bytes.length ? out.subarray(0, to) : undefined;
}

/** Number of bytes that a match takes in its shortest form. */
function matchSize(distance: number, length: number): number {
  if (length === 3 && distance < 64) return 1;
  if ((length === 3 && distance < 2 ** 14) || (length <= 18 && distance < 2 ** 10)) return 2;
  return length <= 33 ? 3 : 4;
}

function matchWord(distance: number, length: number): number {
  if (length === 3 && distance < 2 ** 14) return (distance << 2) | (distance < 64 ? 0 : 1);
  if (length <= 18 && distance < 2 ** 10) return (distance << 6) | ((length - 3) << 2) | 2;
  if (length <= 33) return (distance << 7) | ((length - 2) << 2) | 3;
  return (distance << 15) | ((length - 3) << 7) | 3;
}

// All histories share these arrays, one after another. Each adds an offset to its places that is beyond those of the
// histories before, so that the arrays need no clearing.
/** The latest place for each hash of three bytes. */
const latestPlaces = new Int32Array(2 ** 16);
/** For each place, the one before it with the same hash. */
let earlierPlaces = new Int32Array(2 ** 12);
let nextOffset = 1;

/** Finds earlier places with the same bytes. Places are chained by a hash of the three bytes that begin there. */
class History {
  /** Distance back to the match that `find` has returned last. */
  distance = 0;
  private readonly offset: number;

  constructor(private readonly bytes: Uint8Array) {
    const { length } = bytes;
    if (earlierPlaces.length < length) earlierPlaces = new Int32Array(2 * length);
    if (nextOffset + length >= 2 ** 31) {
      latestPlaces.fill(0);
      nextOffset = 1;
    }
    this.offset = nextOffset;
    nextOffset += length;
  }

  enter(at: number): void {
    const slot = this.slotOf(at);
    earlierPlaces[at] = latestPlaces[slot];
    latestPlaces[slot] = this.offset + at;
  }

  /** Returns the length of the match that saves most bytes, or 0. It ends before `end`. */
  find(at: number, end: number): number {
    const { bytes, offset } = this;
    const longest = Math.min(MAX_MATCH, end - at);
    let best = 0;
    let saved = 0;
    let place = latestPlaces[this.slotOf(at)] - offset;
    for (let tries = 0; tries < 64 && place >= 0 && at - place <= MAX_DISTANCE; tries++) {
      let length = 0;
      while (length < longest && bytes[place + length] === bytes[at + length]) length++;
      const saving = length < MIN_MATCH ? 0 : length - matchSize(at - place, length);
      if (saving > saved) {
        saved = saving;
        best = length;
        this.distance = at - place;
        if (length === longest) break;
      }
      place = earlierPlaces[place] - offset;
    }
    return best;
  }

  private slotOf(at: number): number {
    const { bytes } = this;
    return Math.imul(bytes[at] | (bytes[at + 1] << 8) | (bytes[at + 2] << 16), 0x9e3779b1) >>> 16;
  }
}
