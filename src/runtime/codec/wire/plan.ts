import type { MessageClass } from './message';
import { PBType, PFType } from './types';

/** How the codec handles a field. The order matters: single values come before lists and maps. */
export enum Op {
  Whole = 1,
  Flag = 2,
  Text = 3,
  Record = 4,
  Wholes = 5,
  Texts = 6,
  Records = 7,
  Map = 8,
}

export interface PlannedField {
  readonly name: string;
  readonly op: Op;
  /** Type of the value, or of a map's key. */
  readonly type: PBType;
  /** Number and wire type of the field, as they are written before each value. */
  readonly key: number;
  readonly ref: MessageClass | undefined;
  /** Type of a map's value. */
  readonly valueType: PBType;
  /** The plan of the nested record. It is set at first use, as a record may contain its own class. */
  nested: Plan | undefined;
}

/** A field table as flat arrays, over which the codec can iterate fast. */
export interface Plan {
  /** Makes an empty record without running the constructor. */
  readonly Maker: new () => object;
  readonly fields: readonly PlannedField[];
  readonly byKey: readonly (PlannedField | undefined)[];
  /** The repeated and map fields. */
  readonly lists: readonly PlannedField[];
}

const plans = new WeakMap<object, Plan>();

export function planOf(type: MessageClass): Plan {
  let plan = plans.get(type);
  if (!plan) {
    plan = makePlan(type);
    plans.set(type, plan);
  }
  return plan;
}

export function nestedPlan(field: PlannedField): Plan {
  field.nested ??= planOf(field.ref as MessageClass);
  return field.nested;
}

function makePlan(type: MessageClass): Plan {
  const fields: PlannedField[] = [];
  const byKey: (PlannedField | undefined)[] = [];
  for (const [no, { n, ft, bt, refCls, vbt }] of type.getDefines?.() ?? []) {
    const op = ft === PFType.Map ? Op.Map : opOf(bt, ft === PFType.Repeated);
    // The wire type is 0 for varints, and 2 for all values that begin with their length.
    const key = no * 8 + (op <= Op.Flag ? 0 : 2);
    const field = { name: n, op, type: bt, key, ref: refCls, valueType: vbt ?? bt, nested: undefined };
    fields.push(field);
    byKey[key] = field;
  }
  return { Maker: makerOf(type), fields, byKey, lists: fields.filter(({ op }) => op >= Op.Wholes) };
}

function opOf(type: PBType, repeated: boolean): Op {
  if (type === PBType.object) return repeated ? Op.Records : Op.Record;
  if (type === PBType.string) return repeated ? Op.Texts : Op.Text;
  if (repeated) return Op.Wholes;
  return type === PBType.bool ? Op.Flag : Op.Whole;
}

/**
 * Makes a constructor for each class, from which the JavaScript engine learns how large its records get, so that it can
 * store their fields inline. With `Object.create`, a record of more than 16 fields becomes a hash table, three times as
 * slow.
 */
function makerOf(type: MessageClass): new () => object {
  function Maker() {}
  Maker.prototype = type.prototype;
  return Maker as unknown as new () => object;
}
