import { Dictionary } from '../../Dictionary';
import { nestedPlan, Op, type Plan, type PlannedField } from './plan';
import { PBType } from './types';

type Values = Record<string, unknown>;

/** Number of bytes that is enough for a key and a number or length, twice. */
const FIELD_ROOM = 32;
/** Number of characters below which copying a text in a loop is faster than calling the encoder. */
const SHORT_TEXT = 64;
/** Maximum depth of nested records. A record that contains itself would never end. */
const MAX_DEPTH = 100;

// One growing buffer serves every message; nothing else runs while one is written.
let buffer = new Uint8Array(4096);
let at = 0;
const encoder = new TextEncoder();

/** Returns a copy of the bytes, which the caller may keep. */
export function encodeMessage(plan: Plan, message: object): Uint8Array {
  at = 0;
  writeFields(plan, message as Values, 0);
  return buffer.slice(0, at);
}

function writeFields(plan: Plan, message: Values, depth: number): void {
  if (depth > MAX_DEPTH) throw new Error('Records nest too deeply to be written');
  const { fields } = plan;
  for (let i = 0; i < fields.length; i++) {
    const field = fields[i];
    const value = message[field.name];
    // Absent fields read as 0, false or empty, so such values need no bytes.
    if (!value) continue;
    makeRoom(FIELD_ROOM);
    if (field.op === Op.Whole) {
      writeSize(field.key);
      writeWhole(value as number);
    } else if (field.op === Op.Text) {
      writeSize(field.key);
      writeText(value as string);
    } else if (field.op === Op.Flag) {
      writeSize(field.key);
      buffer[at++] = 1;
    } else if (field.op === Op.Record) {
      writeSize(field.key);
      writeRecord(nestedPlan(field), value as Values, depth);
    } else if (field.op === Op.Map) writeMap(field, value as Dictionary, depth);
    else writeList(field, value as ArrayLike<unknown>, depth);
  }
}

function writeList(field: PlannedField, values: ArrayLike<unknown>, depth: number): void {
  const { length } = values;
  if (field.op === Op.Wholes) {
    if (length) writeWholes(field, values as ArrayLike<number>);
    return;
  }
  const nested = field.op === Op.Records ? nestedPlan(field) : undefined;
  for (let i = 0; i < length; i++) {
    makeRoom(FIELD_ROOM);
    writeSize(field.key);
    if (nested) writeRecord(nested, values[i] as Values, depth);
    else writeText(values[i] as string);
  }
}

/** Writes numbers one after another behind a single key. */
function writeWholes(field: PlannedField, values: ArrayLike<number>): void {
  makeRoom(values.length * 10 + FIELD_ROOM);
  writeSize(field.key);
  const start = at++;
  for (let i = 0; i < values.length; i++) writeWhole(values[i]);
  closeLength(start);
}

function writeRecord(plan: Plan, record: Values, depth: number): void {
  const start = at++;
  writeFields(plan, record, depth + 1);
  closeLength(start);
}

function writeMap(field: PlannedField, values: Dictionary, depth: number): void {
  const { valueType } = field;
  const pairs = values instanceof Dictionary ? values : Object.entries(values);
  for (const [key, value] of pairs) {
    makeRoom(FIELD_ROOM * 2);
    writeSize(field.key);
    const start = at++;
    buffer[at++] = 8;
    writeWhole(key as number);
    buffer[at++] = valueType < PBType.string ? 16 : 18;
    if (valueType === PBType.object) writeRecord(nestedPlan(field), value as Values, depth);
    else if (valueType === PBType.string) writeText(value as string);
    else writeWhole(value as number);
    closeLength(start);
  }
}

/** Writes the length of the content after `start` into the byte there. Moves the content if the length needs more. */
function closeLength(start: number): void {
  const length = at - start - 1;
  if (length < 128) {
    buffer[start] = length;
    return;
  }
  makeRoom(FIELD_ROOM);
  const size = sizeOf(length);
  buffer.copyWithin(start + size, start + 1, at);
  at = start;
  writeSize(length);
  at += length;
}

function sizeOf(length: number): number {
  return length < 2 ** 7 ? 1 : length < 2 ** 14 ? 2 : length < 2 ** 21 ? 3 : length < 2 ** 28 ? 4 : 5;
}

function makeRoom(room: number): void {
  if (at + room <= buffer.length) return;
  const next = new Uint8Array(Math.max(buffer.length * 2, at + room));
  next.set(buffer.subarray(0, at));
  buffer = next;
}

function writeSize(size: number): void {
  let rest = size;
  while (rest > 127) {
    buffer[at++] = (rest & 127) | 128;
    rest >>>= 7;
  }
  buffer[at++] = rest;
}

function writeWhole(value: number): void {
  if (value >= 0 && value <= 0x7fffffff) writeSize(value | 0);
  else writeLong(value >>> 0, Math.floor(Math.trunc(value) / 2 ** 32));
}

/** Writes 64 bits, given as their lower and upper half. */
function writeLong(lower: number, upper: number): void {
  let low = lower;
  let high = upper >>> 0;
  while (high > 0) {
    buffer[at++] = (low & 127) | 128;
    low = (low >>> 7) | (high << 25);
    high >>>= 7;
  }
  writeSize(low >>> 0);
}

function writeText(text: string): void {
  const { length } = text;
  makeRoom(length * 3 + FIELD_ROOM);
  if (length < SHORT_TEXT) {
    const start = at++;
    let i = 0;
    for (; i < length; i++) {
      const code = text.charCodeAt(i);
      if (code > 127) break;
      buffer[at++] = code;
    }
    if (i < length) at += encoder.encodeInto(text.slice(i), buffer.subarray(at)).written!;
    closeLength(start);
    return;
  }
  const bytes = encoder.encode(text);
  writeSize(bytes.length);
  buffer.set(bytes, at);
  at += bytes.length;
}
