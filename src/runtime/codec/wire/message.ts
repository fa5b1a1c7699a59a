import { Dictionary } from '../../Dictionary';
import { List } from '../../List';
import { PBType, PFType, PWType } from './types';

/** One field of a message, as the codec needs it. */
export interface FieldDescriptor {
  /** The member that holds the value. */
  n: string;
  ft: PFType;
  wt: PWType;
  /** The type of the value, or of a map's key. */
  bt: PBType;
  refCls?: MessageClass;
  vft?: PFType;
  vwt?: PWType;
  vbt?: PBType;
}

export type FieldTable = Dictionary<number, FieldDescriptor>;

export interface MessageClass<M extends object = object> {
  new (): M;
  /** Number of the declaration, which rises through a file. A message's command follows from it. */
  readonly place: number;
  readonly hasFields: boolean;
  getDefines(): FieldTable | undefined;
}

type ScalarName = 'int32' | 'uint32' | 'int64' | 'uint64' | 'bool' | 'string';
type ScalarOf<N> = N extends 'bool' ? boolean : N extends 'string' ? string : number;
type Ref = () => new () => object;
/** `self` stands for the class of the field itself. The member's type must then be declared in that class. */
type Kind = ScalarName | Ref | 'self';
/** Types that lists and maps can contain: all but flags. */
type EntryKind = Exclude<Kind, 'bool'>;
type ValueOf<K> = K extends Ref ? InstanceType<ReturnType<K>> : ScalarOf<K>;

/** A field of a message: its number, label and type. `T` is the type of the member. */
export interface Field<T> {
  readonly no: number;
  readonly label: PFType;
  readonly kind: Kind;
  readonly key?: ScalarName;
  readonly holds?: T;
}

/** At most one value. A record that was not sent is absent; any other absent value reads as 0, "" or false. */
export function optional(no: number, kind: 'self'): Field<never>;
export function optional<K extends Kind>(
  no: number,
  kind: K,
): Field<K extends Ref ? ValueOf<K> | undefined : ValueOf<K>>;
export function optional(no: number, kind: Kind): Field<unknown> {
  return { no, label: PFType.Optional, kind };
}

/** A list of values, in order. */
export function repeated(no: number, kind: 'self'): Field<never>;
export function repeated<K extends EntryKind>(no: number, kind: K): Field<List<ValueOf<K>>>;
export function repeated(no: number, kind: Kind): Field<unknown> {
  return { no, label: PFType.Repeated, kind };
}

/** Keys and values, in the order in which they were sent. */
export function map<K extends Exclude<EntryKind, 'self'>>(
  no: number,
  key: 'uint32' | 'uint64',
  kind: K,
): Field<Dictionary<number, ValueOf<K>>> {
  return { no, label: PFType.Map, kind, key };
}

type Fields = Record<string, Field<unknown>>;
type Members<F extends Fields> = {
  -readonly [N in keyof F as F[N] extends Field<never> ? never : N]: F[N] extends Field<infer T> ? T : never;
};

export interface MessageBase<F extends Fields> {
  new (): Members<F>;
  readonly place: number;
  readonly hasFields: boolean;
  getDefines(): FieldTable;
}

let declarationCount = 0;

/**
 * Declares a message or record: `class GetTask_Task_C2S extends message({ code: optional(1, 'uint32') }) {}`.
 * Field table, member types, encoder and decoder all follow from the one declaration.
 */
export function message<F extends Fields>(fields: F): MessageBase<F> {
  const entries = Object.entries(fields);
  const lists = entries.filter(([, { label }]) => label !== PFType.Optional);
  class Message {
    static readonly place = ++declarationCount;
    static readonly hasFields = entries.length > 0;
    declare static defines: FieldTable | undefined;

    static getDefines(): FieldTable {
      if (!Object.hasOwn(this, 'defines')) this.defines = makeTable(fields, this as unknown as MessageClass);
      return this.defines as FieldTable;
    }

    /** Gives each message its own lists, as callers may add entries to an empty one. */
    constructor() {
      const values = this as Record<string, unknown>;
      for (const [name, { label }] of lists)
        values[name] = label === PFType.Map ? new Dictionary() : new List();
    }
  }
  for (const [name, { label, kind }] of entries) {
    if (label !== PFType.Optional) continue;
    Object.defineProperty(Message.prototype, name, { value: absent(kind), writable: true });
  }
  return Message as unknown as MessageBase<F>;
}

/** The value of a field that was not sent. */
function absent(kind: Kind): unknown {
  if (typeof kind === 'function' || kind === 'self') return undefined;
  return kind === 'string' ? '' : kind === 'bool' ? false : 0;
}

function makeTable(fields: Fields, owner: MessageClass): FieldTable {
  const table: FieldTable = new Dictionary();
  const sorted = Object.entries(fields).sort(([, a], [, b]) => a.no - b.no);
  for (const [n, { no, label, kind, key }] of sorted) {
    if (table.contains(no)) throw new Error(`${owner.name} has two fields with the number ${no}`);
    const refCls = kind === 'self' ? owner : typeof kind === 'function' ? kind() : undefined;
    const type = refCls ? PBType.object : PBType[kind as ScalarName];
    const wire = type < PBType.string && label !== PFType.Repeated ? PWType.Base : PWType.Auto;
    const descriptor: FieldDescriptor = key
      ? { n, ft: label, wt: PWType.Auto, bt: PBType[key], vft: PFType.Null, vwt: wire, vbt: type }
      : { n, ft: label, wt: wire, bt: type };
    if (refCls) descriptor.refCls = refCls as MessageClass;
    table.add(no, descriptor);
  }
  return table;
}
