import { Dictionary } from '../../Dictionary';
import { List } from '../../List';
import { nestedPlan, Op, type Plan, type PlannedField } from './plan';
import { readText } from './readText';
import { PBType } from './types';
import { WireError } from './WireError';

type Values = Record<string, unknown>;

const NO_BYTES = new Uint8Array();
/** Maximum depth of nested records. Damaged bytes may claim records within records without end. */
const MAX_DEPTH = 100;
/** Maximum number of records and map entries. Two damaged bytes can claim a record that takes a lot of memory. */
const MAX_RECORDS = 100_000;

// The state of the message that is being read; there is one at a time. A byte past the end reads as undefined, which
// counts as 0. `at` still advances, so the surrounding record detects the error.
let bytes: Uint8Array = NO_BYTES;
let at = 0;
/** Number of records and map entries that the message may still contain. */
let recordsLeft = 0;

/** Throws a `WireError` for bytes that are no such message. */
export function decodeMessage(plan: Plan, data: Uint8Array): object {
  bytes = data;
  at = 0;
  recordsLeft = MAX_RECORDS;
  try {
    return readRecord(plan, data.length, 0);
  } finally {
    bytes = NO_BYTES;
  }
}

/** Replies have thousands of fields, so the usual kinds are read right here, without calls. */
function readRecord(plan: Plan, end: number, depth: number): object {
  if (depth > MAX_DEPTH) throw new WireError('Records nest too deeply');
  if (--recordsLeft < 0) throw new WireError('Too many records');
  const data = bytes;
  const { byKey, lists } = plan;
  // The constructor isn't run: it only makes lists, most of which are made below with their first entry.
  const record = new plan.Maker() as Values;
  /** Number of lists and maps that the record has now. */
  let listCount = 0;
  /** The list or map of `listField`, which got the last entry. */
  let list: unknown[] | Dictionary | undefined;
  let listField: PlannedField | undefined;
  let next = at;
  while (next < end) {
    let key = data[next++];
    if (key > 127) {
      at = next - 1;
      key = readSize();
      next = at;
    }
    const field = byKey[key];
    if (field === undefined) {
      at = next;
      if (readUnusual(record, byKey, key, end)) listCount++;
      next = at;
      continue;
    }
    // The value itself, or the length of the value that follows.
    let value = data[next++];
    if (value > 127) {
      at = next - 1;
      if (field.op <= Op.Flag) {
        const whole = readWhole(field.type);
        record[field.name] = field.op === Op.Flag ? whole !== 0 : whole;
        next = at;
        continue;
      }
      value = readSize();
      next = at;
    }
    if (field.op === Op.Whole) {
      record[field.name] = value;
      continue;
    }
    if (field.op === Op.Flag) {
      record[field.name] = value !== 0;
      continue;
    }
    const start = next;
    next += value;
    if (next > end) throw new WireError('A value is longer than its record');
    if (field.op === Op.Text) {
      record[field.name] = readText(data, start, next);
      continue;
    }
    at = start;
    if (field.op === Op.Record) {
      record[field.name] = readRecord(nestedPlan(field), next, depth + 1);
      continue;
    }
    // The entries of a list mostly follow one another.
    if (field !== listField) {
      listField = field;
      list = listCount ? (record[field.name] as unknown[] | undefined) : undefined;
      if (!list) {
        list = makeList(field);
        record[field.name] = list;
        listCount++;
      }
    }
    if (field.op === Op.Map) readPair(list as Dictionary, field, next, depth);
    else readEntries(list as unknown[], field, next, depth);
  }
  if (next !== end) throw new WireError('A value is longer than its record');
  if (listCount < lists.length) for (const field of lists) record[field.name] ??= makeList(field);
  at = end;
  return record;
}

function makeList(field: PlannedField): unknown[] | Dictionary {
  return field.op === Op.Map ? new Dictionary() : (new List() as unknown as unknown[]);
}

function readEntries(list: unknown[], field: PlannedField, end: number, depth: number): void {
  if (field.op === Op.Records) list[list.length] = readRecord(nestedPlan(field), end, depth + 1);
  else if (field.op === Op.Texts) list[list.length] = readText(bytes, at, end);
  else readWholes(list, field.type, end);
}

function readWholes(list: unknown[], type: PBType, end: number): void {
  while (at < end) {
    const value = bytes[at];
    if (value < 128) {
      list[list.length] = value;
      at++;
    } else list[list.length] = readWhole(type);
  }
  if (at !== end) throw new WireError('A number is longer than its list');
}

/** An entry of a map is a record with the key as field 1 and the value as field 2. */
function readPair(map: Dictionary, field: PlannedField, end: number, depth: number): void {
  if (--recordsLeft < 0) throw new WireError('Too many entries');
  const { type, valueType } = field;
  let key = 0;
  let value: unknown = valueType === PBType.string ? '' : valueType === PBType.object ? undefined : 0;
  while (at < end) {
    const tag = readSize();
    if (tag === 8) key = readWhole(type);
    else if (tag === 16 && valueType < PBType.string) value = readWhole(valueType);
    else if (tag === 18 && valueType === PBType.string) {
      const stop = readEnd(end);
      value = readText(bytes, at, stop);
      at = stop;
    } else if (tag === 18 && valueType === PBType.object) {
      value = readRecord(nestedPlan(field), readEnd(end), depth + 1);
    } else skip(tag, end);
  }
  if (at !== end) throw new WireError('A value is longer than its record');
  map.add(key, value ?? readRecord(nestedPlan(field), at, depth + 1));
}

/** Reads the value of a key that is not in the plan. Returns whether that has made a list. */
function readUnusual(record: Values, byKey: Plan['byKey'], key: number, end: number): boolean {
  const field = (key & 7) === 0 ? byKey[key + 2] : undefined;
  if (field?.op !== Op.Wholes) {
    skip(key, end);
    return false;
  }
  // The numbers of a list may also come one by one, each with its own key.
  const known = record[field.name];
  const list = (known ?? makeList(field)) as unknown[];
  list[list.length] = readWhole(field.type);
  record[field.name] = list;
  return !known;
}

function skip(key: number, end: number): void {
  if (key < 8) throw new WireError('A field without a number');
  const wireType = key & 7;
  if (wireType === 0) readWhole(PBType.uint64);
  else if (wireType === 1) at += 8;
  else if (wireType === 2) at = readEnd(end);
  else if (wireType === 5) at += 4;
  else throw new WireError(`Unknown wire type ${wireType}`);
}

/** Reads a length. Returns the place where the content after it ends. */
function readEnd(limit: number): number {
  const length = readSize();
  if (length > limit - at) throw new WireError('A value is longer than its record');
  return at + length;
}

/** A length or a key: a varint of at most 31 bits. */
function readSize(): number {
  let size = 0;
  for (let shift = 0; shift < 28; shift += 7) {
    const byte = bytes[at++];
    size |= (byte & 127) << shift;
    if (!(byte > 127)) return size;
  }
  const last = bytes[at++];
  if (last < 8) return size | (last << 28);
  throw new WireError('A length or key of more than 31 bits');
}

/** A varint of up to 64 bits. */
function readWhole(type: PBType): number {
  const data = bytes;
  let byte = data[at++];
  let low = byte & 127;
  if (!(byte > 127)) return low;
  byte = data[at++];
  low |= (byte & 127) << 7;
  if (!(byte > 127)) return low;
  byte = data[at++];
  low |= (byte & 127) << 14;
  if (!(byte > 127)) return low;
  byte = data[at++];
  low |= (byte & 127) << 21;
  if (!(byte > 127)) return low;
  byte = data[at++];
  low |= byte << 28;
  let high = (byte & 127) >> 4;
  for (let shift = 3; byte > 127; shift += 7) {
    if (shift > 31) throw new WireError('A number of more than 64 bits');
    byte = bytes[at++];
    high |= (byte & 127) << shift;
  }
  if (type === PBType.int32) return low;
  if (type === PBType.uint32) return low >>> 0;
  if (type !== PBType.int64) high >>>= 0;
  // Amounts beyond 2^53 are rounded, as the game calculates with plain numbers.
  return high * 2 ** 32 + (low >>> 0);
}
