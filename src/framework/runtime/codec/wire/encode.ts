import { Dictionary } from '../../Dictionary';
import { nestedPlan, Op, type Plan, type PlannedField } from './plan';
import { PBType } from './types';

type Values = Record<string, unknown>;

// One growing buffer serves every message; nothing else runs while one is written.
let buffer = new Uint8Array(4096);
let at = 0;
const texts = new TextEncoder();
/** A record that holds itself would never end. */
const DEEPEST = 100;

/** The bytes of a message; the caller owns them. */
export function encodeMessage(plan: Plan, message: object): Uint8Array {
  at = 0;
  writeFields(plan, message as Values, 0);
  return buffer.slice(0, at);
}

function writeFields(plan: Plan, message: Values, depth: number): void {
  if (depth > DEEPEST) throw new Error('A message nests too deeply to be written');
  const { fields } = plan;
  for (let i = 0; i < fields.length; i++) {
    const field = fields[i];
    const value = message[field.name];
    // What reads as 0, false or empty when it is absent needs no bytes.
    if (!value) continue;
    if (at + 32 > buffer.length) grow(32);
    switch (field.op) {
      case Op.Number:
        writeVarint(field.key);
        writeVarint(value as number);
        break;
      case Op.Signed:
        writeVarint(field.key);
        writeSigned(value as number);
        break;
      case Op.Bool:
        writeVarint(field.key);
        buffer[at++] = 1;
        break;
      case Op.Text:
        writeVarint(field.key);
        writeText(String(value));
        break;
      case Op.Record:
        writeVarint(field.key);
        writeRecord(nestedPlan(field), value as Values, depth);
        break;
      case Op.RecordList: {
        const records = value as ArrayLike<Values>;
        const nested = nestedPlan(field);
        for (let j = 0; j < records.length; j++) {
          if (at + 32 > buffer.length) grow(32);
          writeVarint(field.key);
          writeRecord(nested, records[j], depth);
        }
        break;
      }
      case Op.TextList: {
        const list = value as ArrayLike<string>;
        for (let j = 0; j < list.length; j++) {
          if (at + 32 > buffer.length) grow(32);
          writeVarint(field.key);
          writeText(String(list[j]));
        }
        break;
      }
      case Op.Map:
        writeMap(field, value as Dictionary, depth);
        break;
      default:
        writePacked(field, value as ArrayLike<number>);
    }
  }
}

function grow(room: number): void {
  const next = new Uint8Array(Math.max(buffer.length * 2, at + room));
  next.set(buffer.subarray(0, at));
  buffer = next;
}

function writeVarint(value: number | bigint): void {
  if (typeof value !== 'number') {
    writeBig(value);
    return;
  }
  let rest = value;
  if (!(rest >= 0)) {
    // An unsigned field that was handed a negative number keeps its low bits.
    writeSigned(rest);
    return;
  }
  while (rest > 0x7fffffff) {
    buffer[at++] = (rest % 128) | 128;
    rest = Math.floor(rest / 128);
  }
  rest |= 0;
  while (rest > 127) {
    buffer[at++] = (rest & 127) | 128;
    rest >>>= 7;
  }
  buffer[at++] = rest;
}

function writeSigned(value: number | bigint): void {
  if (value >= 0) writeVarint(value);
  else writeBig(BigInt(typeof value === 'number' ? Math.trunc(value) || 0 : value));
}

function writeBig(value: bigint): void {
  let rest = BigInt.asUintN(64, value);
  while (rest > 127n) {
    buffer[at++] = Number(rest & 127n) | 128;
    rest >>= 7n;
  }
  buffer[at++] = Number(rest);
}

function writeText(text: string): void {
  const { length } = text;
  if (at + length * 3 + 8 > buffer.length) grow(length * 3 + 8);
  // Most texts are short and plain: their length is known before they are written.
  if (length < 64) {
    const start = at;
    buffer[at++] = length;
    let i = 0;
    for (; i < length; i++) {
      const code = text.charCodeAt(i);
      if (code > 127) break;
      buffer[at++] = code;
    }
    if (i === length) return;
    at = start;
  }
  const room = length < 42 ? 1 : length * 3 < 16384 ? 2 : length * 3 < 2097152 ? 3 : 5;
  const { written } = texts.encodeInto(text, buffer.subarray(at + room));
  closeLength(at, room, written);
}

function writeRecord(plan: Plan, record: Values, depth: number): void {
  const start = at;
  at++;
  writeFields(plan, record, depth + 1);
  const length = at - start - 1;
  at = start;
  closeLength(start, 1, length);
}

/** Puts the length before a content that stands `room` bytes behind `start`, and moves it where it doesn't fit. */
function closeLength(start: number, room: number, length: number): void {
  const needed = length < 128 ? 1 : length < 16384 ? 2 : length < 2097152 ? 3 : length < 268435456 ? 4 : 5;
  if (needed !== room) {
    if (start + needed + length + 32 > buffer.length) {
      at = start + room + length;
      grow(64);
    }
    buffer.copyWithin(start + needed, start + room, start + room + length);
  }
  at = start;
  writeVarint(length);
  at = start + needed + length;
}

function writePacked(field: PlannedField, values: ArrayLike<number>): void {
  const { length } = values;
  if (!length) return;
  if (at + length * 10 + 16 > buffer.length) grow(length * 10 + 16);
  writeVarint(field.key);
  const start = at;
  at++;
  for (let i = 0; i < length; i++) {
    if (field.op === Op.SignedList) writeSigned(values[i]);
    else writeVarint(Number(values[i]) || 0);
  }
  closeLength(start, 1, at - start - 1);
}

function writeMap(field: PlannedField, values: Dictionary, depth: number): void {
  const pairs = values instanceof Dictionary ? values : Object.entries(values as object);
  for (const [key, value] of pairs) {
    if (at + 64 > buffer.length) grow(64);
    writeVarint(field.key);
    const start = at;
    at++;
    if (field.type === PBType.string) {
      buffer[at++] = 10;
      writeText(String(key));
    } else {
      buffer[at++] = 8;
      writeSigned(typeof key === 'string' ? Number(key) : key);
    }
    if (field.valueType === PBType.object) {
      buffer[at++] = 18;
      writeRecord(nestedPlan(field), value as Values, depth);
    } else if (field.valueType === PBType.string) {
      buffer[at++] = 18;
      writeText(String(value));
    } else {
      buffer[at++] = 16;
      writeSigned(Number(value) || 0);
    }
    closeLength(start, 1, at - start - 1);
  }
}
