import { ClassUtils, type Maker } from './ClassUtils';
import { Dictionary, type DictionaryKey } from './Dictionary';
import { List } from './List';
import { LogMgr } from './LogMgr';

/** A value that JSON can't express, as its kind and content. The kind is a class name, or begins with "@". */
interface Tagged {
  $: string;
  v: unknown;
}

type Fields = Record<string, unknown>;

/** Types of the entries in a record's lists, by the names of the list fields. */
type EntryKinds = Readonly<Record<string, 'string' | 'number' | Maker>>;

const records = new Map<string, { type: Maker; entries: EntryKinds }>();
/** Fields with a value of the wrong type in the text that is being read. */
let wrongFields: string[] = [];

/**
 * Turns values into text and back: registered records, lists, dictionaries and plain data, which come back equal and
 * with their class. Reading creates objects of no other class, so that texts from outside are safe.
 */
export class StreamMgr {
  static get Ins(): typeof StreamMgr {
    return StreamMgr;
  }

  /** Registers a class of records. Its constructor must need no arguments, and its name must never change. */
  static register(type: Maker, entries: EntryKinds = {}): void {
    const name = ClassUtils.getClassName(type);
    if (records.has(name)) LogMgr.logError(`Two classes of records have the name ${name}`);
    records.set(name, { type, entries });
  }

  /** Throws an error for a value of another kind, such as an unregistered class. */
  static getByteStr(value: unknown): string {
    return JSON.stringify(write(value));
  }

  /**
   * Throws an error when the text is damaged. Fields that the text lacks take the defaults of their class. So do fields
   * with a value of the wrong type, whose names are added to `wrong`.
   */
  static getVo(text: string, wrong: string[] = []): unknown {
    wrongFields = wrong;
    return read(JSON.parse(text));
  }
}

function write(value: unknown): unknown {
  if (value === null || typeof value === 'string' || typeof value === 'boolean') return value;
  if (typeof value === 'number') return Number.isFinite(value) ? value : tag('@number', String(value));
  if (value === undefined) return tag('@nothing', 0);
  if (value instanceof List) return tag('@list', value.map(write));
  if (value instanceof Dictionary) return tag('@dictionary', [...value].map(write));
  if (Array.isArray(value)) return Array.from(value, write);
  if (typeof value !== 'object') throw new TypeError(`A ${typeof value} cannot be stored`);
  const prototype = Object.getPrototypeOf(value);
  if (prototype === Object.prototype || prototype === null) {
    const fields = writeFields(value);
    return '$' in fields ? tag('@object', fields) : fields;
  }
  const name = ClassUtils.getClassName(value);
  if (records.get(name)?.type !== value.constructor) throw new TypeError(`${name} is no registered record`);
  return tag(name, writeFields(value));
}

function tag($: string, v: unknown): Tagged {
  return { $, v };
}

function writeFields(value: object): Fields {
  const fields = Object.entries(value).filter(([, field]) => typeof field !== 'function');
  return Object.fromEntries(fields.map(([name, field]) => [name, write(field)]));
}

function read(value: unknown): unknown {
  if (value === null || typeof value !== 'object') return value;
  if (Array.isArray(value)) return value.map(read);
  if (!('$' in value)) return readFields(value);
  const { $: kind, v: content } = value as Tagged;
  if (kind === '@number') return Number(content);
  if (kind === '@nothing') return undefined;
  if (kind === '@list') return List.from(asArray(content).map(read));
  if (kind === '@dictionary') return readDictionary(asArray(content));
  if (typeof content !== 'object' || content === null) throw new TypeError(`A stored ${kind} is damaged`);
  return kind === '@object' ? readFields(content) : readRecord(kind, content);
}

function readFields(value: object): Fields {
  // `fromEntries` creates even a field named __proto__ as a plain field.
  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, read(field)]));
}

/** Sets only fields that the class has, so that a text cannot put data in the place of a method. */
function readRecord(name: string, fields: object): object {
  const registered = records.get(name);
  if (!registered) throw new TypeError(`${name} is no registered record`);
  const record = new registered.type() as Fields;
  for (const [field, stored] of Object.entries(fields)) {
    if (!Object.hasOwn(record, field) || typeof record[field] === 'function') continue;
    const value = read(stored);
    if (isLike(record[field], value)) record[field] = withoutWrongEntries(value, registered.entries[field]);
    else wrongFields.push(`${name}.${field}`);
  }
  return record;
}

/** Whether a value has the type of a field's default. A field without a default takes any value. */
function isLike(example: unknown, value: unknown): boolean {
  if (example === undefined || example === null) return true;
  if (typeof example !== 'object') return value === undefined || typeof value === typeof example;
  return value instanceof example.constructor;
}

function withoutWrongEntries(list: unknown, kind: EntryKinds[string] | undefined): unknown {
  if (!kind || !(list instanceof List)) return list;
  const valid = list.filter((entry) =>
    typeof kind === 'string' ? typeof entry === kind : entry instanceof kind,
  );
  if (valid.length < list.length) wrongFields.push('an entry of a list');
  return List.from(valid);
}

function readDictionary(entries: unknown[]): Dictionary {
  const dictionary = new Dictionary();
  for (const entry of entries) {
    const [key, value] = asArray(entry).map(read);
    if (!/^(string|number)$/.test(typeof key)) throw new TypeError('A stored dictionary is damaged');
    dictionary.add(key as DictionaryKey, value);
  }
  return dictionary;
}

function asArray(value: unknown): unknown[] {
  if (!Array.isArray(value)) throw new TypeError('A stored list is damaged');
  return value;
}
