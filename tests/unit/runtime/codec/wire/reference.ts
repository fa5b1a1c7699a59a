import protobuf from 'protobufjs';
import type { MessageClass } from '#runtime/codec/wire/message';
import { PBType, PFType } from '#runtime/codec/wire/types';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';

/** A seeded generator of random numbers from 0 to 1. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** The same message type in another codec, built from our field table. */
export function referenceType(type: MessageClass, root = new protobuf.Root()): protobuf.Type {
  const known = root.get(type.name);
  if (known) return known as protobuf.Type;
  const otherType = new protobuf.Type(type.name);
  root.add(otherType);
  for (const [no, { n, ft, bt, vbt, refCls }] of type.getDefines() ?? []) {
    const value = refCls ? referenceType(refCls, root).name : PBType[vbt ?? bt];
    const field =
      ft === PFType.Map
        ? new protobuf.MapField(n, no, PBType[bt], value)
        : new protobuf.Field(n, no, value, ft === PFType.Repeated ? 'repeated' : undefined);
    otherType.add(field);
  }
  return otherType;
}

const texts = [
  '',
  'x',
  '剑',
  '烈焰雄狮 Lv.3',
  '战力：',
  '🗡️',
  '\ufeffmark'.repeat(20),
  'é'.repeat(50),
  'hero_177'.repeat(30),
];
const numbers: Partial<Record<PBType, number[]>> = {
  [PBType.int32]: [0, 1, 127, 128, 2 ** 31 - 1, -1, -(2 ** 31)],
  [PBType.uint32]: [0, 1, 300, 2 ** 31, 2 ** 32 - 1],
  [PBType.int64]: [0, 1, -1, -300, 2 ** 40, 2 ** 53 - 1, 1 - 2 ** 53, 2 ** 60, -(2 ** 63)],
  [PBType.uint64]: [0, 1, 2 ** 35, 2 ** 53 - 1, 2 ** 63],
};

/** A message with a value in every field, as a sender would fill it. */
export function fill<M extends object>(type: MessageClass<M>, random: () => number, depth = 2): M {
  const message = new type() as Record<string, unknown>;
  const pick = <T>(list: readonly T[] = []) => list[Math.floor(random() * list.length)];
  const makeValue = (kind: PBType, refCls?: MessageClass) => {
    if (refCls) return fill(refCls, random, depth - 1);
    return kind === PBType.bool ? random() < 0.5 : kind === PBType.string ? pick(texts) : pick(numbers[kind]);
  };
  for (const [, { n, ft, bt, vbt = bt, refCls }] of type.getDefines() ?? []) {
    if (refCls && depth === 0) continue;
    const count = Math.floor(random() * 4);
    if (ft === PFType.Optional) message[n] = makeValue(bt, refCls);
    else if (ft === PFType.Repeated)
      message[n] = List.from(Array.from({ length: count }, () => makeValue(bt, refCls)));
    else {
      const pairs = new Dictionary();
      const keys = numbers[bt]?.filter(Number.isSafeInteger);
      for (let i = 0; i < count; i++) pairs.add(pick(keys) as number, makeValue(vbt, refCls));
      message[n] = pairs;
    }
  }
  return message as M;
}

/** The message as plain objects, as the other codec returns it, with null for a missing record. */
export function plain(type: MessageClass, message: object): Record<string, unknown> {
  const values = message as Record<string, unknown>;
  const result: Record<string, unknown> = {};
  for (const [, { n, ft, refCls }] of type.getDefines() ?? []) {
    const plainValue = (value: unknown) => (refCls ? (value ? plain(refCls, value) : null) : value);
    if (ft === PFType.Optional) result[n] = plainValue(values[n]);
    else if (ft === PFType.Repeated) result[n] = Array.from(values[n] as List<unknown>, plainValue);
    else
      result[n] = Object.fromEntries(
        [...(values[n] as Dictionary)].map(([key, value]) => [key, plainValue(value)]),
      );
  }
  return result;
}
