import type { MessageClass } from './message';
import { PBType, PFType } from './types';

/** What the codec does for a field: the label and the type in one number. */
export enum Op {
  Number = 0,
  Signed = 1,
  Bool = 2,
  Text = 3,
  Record = 4,
  NumberList = 5,
  SignedList = 6,
  BoolList = 7,
  TextList = 8,
  RecordList = 9,
  Map = 10,
}

export interface PlannedField {
  readonly name: string;
  readonly op: Op;
  readonly type: PBType;
  /** The key byte or bytes as a number, for values with their own wire type. */
  readonly key: number;
  readonly ref: MessageClass | undefined;
  readonly valueType: PBType;
  /** The plan of the nested record, found at first use: a record may hold its own kind. */
  nested: Plan | undefined;
}

/** A field table made flat, so that a walk over it costs next to nothing. */
export interface Plan {
  readonly prototype: object;
  /** The repeated and map fields. */
  readonly lists: readonly PlannedField[];
  readonly fields: readonly PlannedField[];
  /** By field number. */
  readonly byNumber: readonly (PlannedField | undefined)[];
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
  const byNumber: (PlannedField | undefined)[] = [];
  for (const [no, { n, ft, bt, refCls, vbt }] of type.getDefines?.() ?? []) {
    const op = ft === PFType.Map ? Op.Map : singleOp(bt) + (ft === PFType.Repeated ? Op.NumberList : 0);
    const long = ft !== PFType.Optional || bt === PBType.string || bt === PBType.object;
    const field = {
      name: n,
      op,
      type: bt,
      key: no * 8 + (long ? 2 : 0),
      ref: refCls,
      valueType: vbt ?? bt,
      nested: undefined,
    };
    fields.push(field);
    byNumber[no] = field;
  }
  return {
    prototype: type.prototype,
    lists: fields.filter((field) => field.op >= Op.NumberList),
    fields,
    byNumber,
  };
}

function singleOp(type: PBType): Op {
  switch (type) {
    case PBType.int32:
    case PBType.int64:
      return Op.Signed;
    case PBType.bool:
      return Op.Bool;
    case PBType.string:
      return Op.Text;
    case PBType.object:
      return Op.Record;
    default:
      return Op.Number;
  }
}
