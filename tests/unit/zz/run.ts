/*
 * Compares protobufjs with `BufferUtils` at decoding the same bytes, a bag of 100 items that
 * `BufferUtils` encodes once. Both decoders take turns in each round, and the median microseconds
 * of each are printed.
 */
import protobuf from 'protobufjs';
import { BufferUtils } from '#framework/runtime/codec/wire/BufferUtils';
import { message, optional, repeated } from '#framework/runtime/codec/wire/message';
class Item extends message({ uuid: optional(1,'string'), code: optional(2,'uint32'), num: optional(3,'uint64'), expiredDt: optional(4,'uint32'), level: optional(5,'int32'), locked: optional(6,'bool'), stars: repeated(7,'uint32'), name: optional(8,'string') }) {}
class Bag extends message({ err: optional(1,'uint32'), items: repeated(2, () => Item) }) {}
const items = Array.from({ length: 100 }, (_, i) => ({ uuid: `3020${i}_177${i}`, code: 30200000 + i, num: i * 997, expiredDt: i % 3 ? 0 : 1780000000, level: i % 60, locked: i % 2 === 0, stars: [1, 2, i], name: i % 4 ? `hero ${i}` : '烈焰雄狮' }));
/**
 * Field numbers and types must match the classes above, since the bytes are written by those and
 * read by this schema too.
 */
const schema = `syntax = "proto3";
message Item { string uuid = 1; uint32 code = 2; uint64 num = 3; uint32 expiredDt = 4; int32 level = 5;
  bool locked = 6; repeated uint32 stars = 7; string name = 8; }
message Bag { uint32 err = 1; repeated Item items = 2; }`;
const T = protobuf.parse(schema, { keepCase: true }).root.lookupType('Bag');
const bytes = BufferUtils.encode({items}, Bag).finish();
function med(a:number[]){ return a.sort((x,y)=>x-y)[a.length>>1]; }
const fs: [string, ()=>unknown][] = [['theirs',()=>T.decode(bytes)],['old',()=>BufferUtils.decode(Bag,bytes)]];
const ts: number[][] = fs.map(()=>[]);
// The first 1001 rounds are warm-up, which leaves 4999 samples for each decoder. The factor 1000
// turns milliseconds into microseconds.
for (let i=0;i<6000;i++) fs.forEach(([,f],k)=>{ const s=performance.now(); f(); if(i>1000) ts[k].push((performance.now()-s)*1000); });
fs.forEach(([n],k)=>console.log(n, med(ts[k]).toFixed(1)));
