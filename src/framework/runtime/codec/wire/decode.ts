import { Dictionary } from '../../Dictionary';
import { List } from '../../List';
import { nestedPlan, Op, type Plan, type PlannedField } from './plan';
import { PBType } from './types';

type Values = Record<string, unknown>;

/** Bytes that are no message of the wanted kind. */
export class WireError extends Error {}

let bytes: Uint8Array = new Uint8Array();
let at = 0;
const texts = new TextDecoder();
/** Damaged bytes may claim records within records without end. */
const DEEPEST = 100;

export function decodeMessage(plan: Plan, data: Uint8Array): object {
  bytes = data;
  at = 0;
  const message = readRecord(plan, data.length, 0);
  // The next message may be small: the last one is not kept alive for it.
  bytes = NOTHING;
  return message;
}
const NOTHING = new Uint8Array();

function readRecord(plan: Plan, end: number, depth: number): object {
  if (depth > DEEPEST) throw new WireError('records nest too deeply');
  const { byNumber, lists } = plan;
  const data = bytes;
  // Constructors only make the lists, and here most of those are made with their first entry.
  const record = Object.create(plan.prototype) as Values;
  while (at < end) {
    const head = data[at];
    const short = head < 128;
    const key = short ? head : readVarint();
    if (short) at++;
    const field = byNumber[(key >>> 3) | 0];
    const wire = key & 7;
    if (wire === 0 && field && field.op <= Op.Bool) {
      // Most numbers are small, and need no look at their type.
      const value = data[at];
      if (value < 128 && field.op !== Op.Bool) {
        at++;
        record[field.name] = value;
      } else record[field.name] = readNumber(field.type);
    } else if (wire === 2 && field) readLong(record, field, endOfBlock(end), depth);
    else if (wire === 0 && field && field.op >= Op.NumberList && field.op <= Op.BoolList) {
      listOf(record, field.name).add(readNumber(field.type));
    } else if (key < 8) throw new WireError('a field without a number');
    else skip(wire, end);
  }
  if (at !== end) throw new WireError('a value runs beyond its record');
  for (let i = 0; i < lists.length; i++) {
    const { name, op } = lists[i];
    if (record[name] === undefined) record[name] = op === Op.Map ? new Dictionary() : new List();
  }
  return record;
}

/** A value with its length before it. */
function readLong(record: Values, field: PlannedField, end: number, depth: number): void {
  const { name } = field;
  switch (field.op) {
    case Op.Text:
      record[name] = readText(end);
      break;
    case Op.Record:
      record[name] = readRecord(nestedPlan(field), end, depth + 1);
      break;
    case Op.TextList:
      listOf(record, name).add(readText(end));
      break;
    case Op.RecordList:
      listOf(record, name).add(readRecord(nestedPlan(field), end, depth + 1));
      break;
    case Op.Map:
      readPair(record, field, end, depth);
      break;
    case Op.NumberList:
    case Op.SignedList:
    case Op.BoolList: {
      const list = listOf(record, name);
      while (at < end) list.add(readNumber(field.type));
      if (at !== end) throw new WireError('a list runs beyond its end');
      break;
    }
    default:
      at = end;
  }
}

function listOf(record: Values, name: string): List<unknown> {
  let list = record[name] as List<unknown> | undefined;
  if (!list) {
    list = new List();
    record[name] = list;
  }
  return list;
}

function readPair(record: Values, field: PlannedField, end: number, depth: number): void {
  let key: string | number = field.type === PBType.string ? '' : 0;
  let value: unknown = field.valueType === PBType.string ? '' : field.valueType === PBType.bool ? false : 0;
  if (field.valueType === PBType.object) value = undefined;
  while (at < end) {
    const tag = readVarint();
    const wire = tag & 7;
    const no = tag >>> 3;
    if (no === 1) key = wire === 2 ? readText(endOfBlock(end)) : (readNumber(field.type) as number);
    else if (no !== 2) skip(wire, end);
    else if (wire !== 2) value = readNumber(field.valueType);
    else if (field.valueType === PBType.object)
      value = readRecord(nestedPlan(field), endOfBlock(end), depth + 1);
    else value = readText(endOfBlock(end));
  }
  if (at !== end) throw new WireError('a map entry runs beyond its end');
  if (value === undefined && field.ref) value = new field.ref();
  record[field.name] ??= new Dictionary();
  (record[field.name] as Dictionary).add(key, value);
}

function endOfBlock(limit: number): number {
  const length = readVarint();
  if (!(length <= limit - at)) throw new WireError('a length beyond the end');
  return at + length;
}

function skip(wire: number, limit: number): void {
  if (wire === 0) readVarint();
  else if (wire === 1) at += 8;
  else if (wire === 2) at = endOfBlock(limit);
  else if (wire === 5) at += 4;
  else throw new WireError(`unknown wire type ${wire}`);
  if (at > limit) throw new WireError('a value beyond the end');
}

/** Up to 2^53 and above; past that the last digits are lost, which `readNumber` mends. */
function readVarint(): number {
  let byte = bytes[at++];
  if (byte < 128) return byte;
  let value = byte & 127;
  byte = bytes[at++];
  value |= (byte & 127) << 7;
  if (byte < 128) return value;
  byte = bytes[at++];
  value |= (byte & 127) << 14;
  if (byte < 128) return value;
  byte = bytes[at++];
  value |= (byte & 127) << 21;
  if (byte < 128) return value;
  return readHigh(value);
}

function readHigh(low: number): number {
  let value = low;
  let factor = 2 ** 28;
  for (let i = 0; i < 6; i++) {
    const byte = bytes[at++];
    value += (byte & 127) * factor;
    if (byte < 128) return value;
    factor *= 128;
  }
  throw new WireError(at > bytes.length ? 'the bytes end early' : 'a number of more than 64 bits');
}

function readNumber(type: PBType): number | boolean {
  const start = at;
  const value = readVarint();
  if (at > bytes.length) throw new WireError('the bytes end early');
  if (type === PBType.bool) return value !== 0;
  if (value <= 0x7fffffff) return value;
  if (type === PBType.uint32) return value % 2 ** 32;
  if (type === PBType.int32) return Number(BigInt.asIntN(32, readBig(start)));
  if (value <= Number.MAX_SAFE_INTEGER) return value;
  const big = type === PBType.int64 ? BigInt.asIntN(64, readBig(start)) : readBig(start);
  const number = Number(big);
  // An id that no number can hold stays exact: it compares and serves as a key all the same.
  return Number.isSafeInteger(number) ? number : (big as unknown as number);
}

function readBig(start: number): bigint {
  let value = 0n;
  for (let i = start; i < at; i++) value |= BigInt(bytes[i] & 127) << BigInt(7 * (i - start));
  return BigInt.asUintN(64, value);
}

/** The letters of a short text, before they are joined. */
const units = new Uint16Array(64);

function readText(end: number): string {
  const start = at;
  at = end;
  if (end - start > units.length) return texts.decode(bytes.subarray(start, end));
  let count = 0;
  for (let i = start; i < end; count++) {
    const a = bytes[i++];
    if (a < 128) units[count] = a;
    else if (a >= 0xe1 && a < 0xed && i + 1 < end && (bytes[i] & bytes[i + 1] & 0xc0) === 128) {
      // Nearly all that is not plain is Chinese: three bytes a letter.
      units[count] = ((a & 15) << 12) | ((bytes[i] & 63) << 6) | (bytes[i + 1] & 63);
      i += 2;
    } else return texts.decode(bytes.subarray(start, end));
  }
  let text = '';
  let i = 0;
  // Four at a time: a call for each letter costs more than the letters.
  for (; i + 3 < count; i += 4)
    text += String.fromCharCode(units[i], units[i + 1], units[i + 2], units[i + 3]);
  for (; i < count; i++) text += String.fromCharCode(units[i]);
  return text;
}
