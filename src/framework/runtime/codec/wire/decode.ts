import { Dictionary } from '../../Dictionary';
import { List } from '../../List';
import { nestedPlan, Op, type Plan, type PlannedField } from './plan';
import { readText } from './readText';
import { PBType } from './types';
import { WireError } from './WireError';

type Values = Record<string, unknown>;

const NOTHING = new Uint8Array();
/** Damaged bytes may claim records within records without end. */
const DEEPEST = 100;

// One message is read at a time. A byte past the end reads as undefined and passes for a 0; as `at` moves on all
// the same, the record around it notices.
let bytes: Uint8Array = NOTHING;
let at = 0;

/** Raises a `WireError` on bytes that are no such message. */
export function decodeMessage(plan: Plan, data: Uint8Array): object {
  bytes = data;
  at = 0;
  try {
    return readRecord(plan, data.length, 0);
  } finally {
    bytes = NOTHING;
  }
}

/** Replies hold thousands of fields, so the usual ones are read right here. */
function readRecord(plan: Plan, end: number, depth: number): object {
  if (depth > DEEPEST) throw new WireError('Records nest too deeply');
  const data = bytes;
  const { byKey, lists } = plan;
  // The constructor would only make lists, most of which are made here with their first entry.
  const record = Object.create(plan.prototype) as Values;
  let listField: PlannedField | undefined;
  let list: unknown[] = [];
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
      readUnusual(record, byKey, key, end);
      next = at;
      continue;
    }
    // The value itself, or the length of what follows.
    let value = data[next++];
    if (value > 127) {
      at = next - 1;
      if (field.op === Op.Whole) {
        record[field.name] = readWhole(field.type);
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
    } else if (field.op === Op.Map) {
      readPair(mapOf(record, field.name), field, next, depth);
    } else {
      // The entries of a list mostly come in one run.
      if (field !== listField) {
        listField = field;
        list = listOf(record, field.name);
      }
      if (field.op === Op.Records) list[list.length] = readRecord(nestedPlan(field), next, depth + 1);
      else if (field.op === Op.Texts) list[list.length] = readText(data, start, next);
      else readWholes(list, field.type, next);
    }
  }
  if (next !== end) throw new WireError('A value is longer than its record');
  for (let i = 0; i < lists.length; i++) {
    if (lists[i].op === Op.Map) mapOf(record, lists[i].name);
    else listOf(record, lists[i].name);
  }
  at = end;
  return record;
}

/** A list's constructor takes twice as long as this, and lists made by it are slower to fill. */
function listOf(record: Values, name: string): unknown[] {
  let list = record[name] as unknown[] | undefined;
  if (list === undefined) {
    list = Object.setPrototypeOf([], List.prototype) as unknown[];
    record[name] = list;
  }
  return list;
}

function mapOf(record: Values, name: string): Dictionary {
  let map = record[name] as Dictionary | undefined;
  if (map === undefined) {
    map = new Dictionary();
    record[name] = map;
  }
  return map;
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
  const { type, valueType } = field;
  let key = 0;
  let value: unknown = valueType === PBType.string ? '' : 0;
  if (valueType === PBType.object) value = undefined;
  while (at < end) {
    const tag = readSize();
    if (tag === 8) key = readWhole(type);
    else if (tag === 16 && valueType < PBType.string) value = readWhole(valueType);
    else if (tag === 18 && valueType >= PBType.string) {
      const start = at + readSizeWithin(end);
    } else skip(tag, end);
  }
  if (at !== end) throw new WireError('A value is longer than its record');
}
