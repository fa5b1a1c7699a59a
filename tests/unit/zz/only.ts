/*
 * Encodes a bag of 100 items once and decodes those bytes 200,000 times with `decode` from
 * `./dec`. It takes no times and prints nothing.
 */
import { BufferUtils } from '#framework/runtime/codec/wire/BufferUtils';
import { message, optional, repeated } from '#framework/runtime/codec/wire/message';
import { decode } from './dec';
class Item extends message({ uuid: optional(1,'string'), code: optional(2,'uint32'), num: optional(3,'uint64'), expiredDt: optional(4,'uint32'), level: optional(5,'int32'), locked: optional(6,'bool'), stars: repeated(7,'uint32'), name: optional(8,'string') }) {}
class Bag extends message({ err: optional(1,'uint32'), items: repeated(2, () => Item) }) {}
/**
 * The values vary with `i`: two of three items have a zero `expiredDt`, and every fourth has a
 * name of multi-byte characters.
 */
const items = Array.from({ length: 100 }, (_, i) => ({ uuid: `3020${i}_177${i}`, code: 30200000 + i, num: i * 997, expiredDt: i % 3 ? 0 : 1780000000, level: i % 60, locked: i % 2 === 0, stars: [1, 2, i], name: i % 4 ? `hero ${i}` : '烈焰雄狮' }));
const bytes = BufferUtils.encode({items}, Bag).finish();
for (let i=0;i<200000;i++) decode(Bag,bytes);
