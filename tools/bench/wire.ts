import protobuf from 'protobufjs';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { message, optional, repeated } from '#runtime/codec/wire/message';
import { compare, type Ratio } from './compare';

class Item extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  num: optional(3, 'uint64'),
  expiredDt: optional(4, 'uint32'),
  level: optional(5, 'int32'),
  locked: optional(6, 'bool'),
  stars: repeated(7, 'uint32'),
  name: optional(8, 'string'),
}) {}
class Bag extends message({ err: optional(1, 'uint32'), items: repeated(2, () => Item) }) {}

const schema = `syntax = "proto3";
message Item { string uuid = 1; uint32 code = 2; uint64 num = 3; uint32 expiredDt = 4; int32 level = 5;
  bool locked = 6; repeated uint32 stars = 7; string name = 8; }
message Bag { uint32 err = 1; repeated Item items = 2; }`;

/** Compares encoding and decoding 100 nested records with protobufjs. */
export function benchWire(): Ratio[] {
  const Theirs = protobuf.parse(schema, { keepCase: true }).root.lookupType('Bag');
  const items = Array.from({ length: 100 }, (_, i) => ({
    uuid: `3020${i}_177${i}`,
    code: 30200000 + i,
    num: i * 997,
    expiredDt: i % 3 ? 0 : 1780000000,
    level: i % 60,
    locked: i % 2 === 0,
    stars: [1, 2, i],
    name: i % 4 ? `hero ${i}` : '烈焰雄狮',
  }));
  const plain = { err: 0, items };
  const theirs = Theirs.fromObject(plain);
  const bytes = BufferUtils.encode(plain, Bag).finish();
  const ours = BufferUtils.decode(Bag, bytes);
  return [
    compare(
      'wire: encode 100 records / protobufjs',
      () => BufferUtils.encode(ours, Bag).finish(),
      () => Theirs.encode(theirs).finish(),
    ),
    compare(
      'wire: decode 100 records / protobufjs',
      () => BufferUtils.decode(Bag, bytes),
      () => Theirs.decode(bytes),
    ),
  ];
}

if (globalThis.process && process.argv[1] === import.meta.filename) console.log(benchWire());
