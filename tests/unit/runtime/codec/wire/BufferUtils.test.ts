import { describe, expect, it } from 'vitest';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { WireError } from '#runtime/codec/wire/WireError';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { fill, seeded } from './reference';

// biome-ignore lint/correctness/noUnusedVariables: it completes the class
interface Box {
  inner?: Box;
}
class Box extends message({
  id: optional(1, 'int64'),
  code: optional(2, 'uint32'),
  name: optional(3, 'string'),
  open: optional(4, 'bool'),
  inner: optional(5, 'self'),
  sizes: repeated(6, 'uint32'),
  items: repeated(7, () => Item),
  names: repeated(8, 'string'),
  byId: map(9, 'uint64', () => Item),
  texts: map(20, 'uint32', 'string'),
}) {}
class Item extends message({ code: optional(1, 'uint32'), sizes: repeated(2, 'uint32') }) {}

const encode = (value: object) => BufferUtils.encode(value, Box).finish();
const bytesOf = (hex: string) => Uint8Array.from(Buffer.from(hex.replaceAll(' ', ''), 'hex'));
const decode = (hex: string) => BufferUtils.decode(Box, bytesOf(hex));

describe('fields that were not sent', () => {
  it.each([
    ['of a new message', () => new Box()],
    ['of a decoded message', () => decode('')],
  ])('%s have default values, and adding to their lists changes no other message', (_, make) => {
    const box = make();
    expect([box.id, box.name, box.open, box.inner]).toEqual([0, '', false, undefined]);
    box.sizes.add(1);
    box.items.push(new Item());
    box.byId.add(1, new Item());
    const other = make();
    expect([other.sizes.length, other.items.length, other.byId.length]).toEqual([0, 0, 0]);
    expect(encode(other)).toHaveLength(0);
  });
});

it('takes a plain record and gives instances of the classes', () => {
  const box = BufferUtils.decode(
    Box,
    encode({ code: 300, inner: { items: [{ code: 1 }, {}] }, byId: new Dictionary().add(7, { code: 2 }) }),
  );
  expect([box.code, box.inner?.items.length, box.byId.get(7)?.code]).toEqual([300, 2, 2]);
  expect(box.inner).toBeInstanceOf(Box);
  expect(box.inner?.items).toBeInstanceOf(List);
  expect(box.inner?.items[1]).toBeInstanceOf(Item);
  expect(box.byId.getValueByIndex(0)).toBeInstanceOf(Item);
});

describe('reads what other encoders may write', () => {
  it.each<[string, string, Partial<Record<keyof Box, unknown>>]>([
    ['single and packed numbers in one list', '30 05  32 02 06 07  10 01  30 ac02', { sizes: [5, 6, 7, 300], code: 1 }], // biome-ignore format: a table
    ['a list in two parts', '42 01 61  10 02  42 01 62', { names: ['a', 'b'] }],
    [
      'a value twice: the later one counts',
      '10 01  10 02  2a 02 10 05  2a 02 08 01',
      { code: 2, inner: { id: 1 } },
    ],
    [
      'numbers in more bytes than they need',
      '10 81808000  1a 8100 61  20 8100',
      { code: 1, name: 'a', open: true },
    ],
    ['fields that the class lacks, of every kind', '60 ffffffffffffffffff01  61 0102030405060708  62 01 00  65 01020304  10 03', { code: 3 }], // biome-ignore format: a table
    ['known fields of another kind', '12 01 05  18 01  0d 01020304  10 04', { code: 4, name: '' }],
    ['a negative number in a field that has none', '10 ffffffffffffffffff01', { code: 2 ** 32 - 1 }],
    ['map entries without key or value', '4a 00  a201 02 08 05', { byId: { 0: {} }, texts: { 5: '' } }],
    ['a text that was truncated within a character', '1a 04 61e58991  1a 02 e589', { name: '\ufffd' }],
    ['half an emoji', '1a 03 eda080', { name: '\ufffd\ufffd\ufffd' }],
  ])('%s', (_, hex, expected) => {
    const box = decode(hex);
    const plain = JSON.parse(JSON.stringify({ ...box, name: box.name }));
    expect(plain).toMatchObject(expected);
  });
});

describe('bytes that are no message', () => {
  it.each([
    ['end within a number', '10 80'],
    ['end after a key', '10'],
    ['end within a key', '80'],
    ['claim a text longer than all bytes', '1a 7f 61'],
    ['claim a text of two gigabytes', '1a ffffffff07 61'],
    ['claim more numbers than there are', '32 ffffffff07 01'],
    ['have a number that outruns its list', '32 01 80 01'],
    ['have a number that outruns its record', '2a 02 10 80 01'],
    ['have a text that outruns its record', '2a 02 1a 05 6161616161'],
    ['have a text that outruns its map entry', 'a201 03 12 05 61 6161616161'],
    ['have a number of more than 64 bits', '10 ffffffffffffffffffff01'],
    ['have a field without a number', '00 01'],
    ['have an unknown wire type', '13 01'],
    ['end within a field that the class lacks', '61 01'],
    ['have a length beyond all bounds', '62 ffffffffffffffffff01'],
  ])('raise an error when they %s', (_, hex) => {
    expect(() => decode(hex)).toThrow(WireError);
  });

  it('raise an error when records nest without end', () => {
    let bytes: number[] = [];
    for (let i = 0; i < 5000; i++) {
      const { length } = bytes;
      bytes = [0x2a, ...(length < 128 ? [length] : [(length & 127) | 128, length >> 7]), ...bytes];
    }
    expect(() => BufferUtils.decode(Box, Uint8Array.from(bytes))).toThrow(WireError);
  });

  it('give a message or that error, however they are damaged', () => {
    const random = seeded(7);
    for (let i = 0; i < 10_000; i++) {
      let bytes = encode(fill(Box, random));
      if (random() < 0.3) bytes = bytes.map(() => random() * 256);
      if (random() < 0.5) bytes = bytes.slice(0, random() * bytes.length);
      for (let flips = random() * 4; flips > 1; flips--)
        bytes[Math.floor(random() * bytes.length)] = random() * 256;
      try {
        encode(BufferUtils.decode(Box, bytes));
      } catch (error) {
        expect(error).toBeInstanceOf(WireError);
      }
    }
  });
});

it('refuses to encode a message that contains itself, and encodes the next one', () => {
  const box = new Box();
  box.inner = box;
  expect(() => encode(box)).toThrow('too deeply');
  expect(encode({ code: 1 })).toEqual(bytesOf('10 01'));
});

it('writes contents whose length takes one to three bytes', () => {
  for (const size of [0, 63, 64, 127, 128, 16383, 16384, 300_000]) {
    const text = 'x'.repeat(size);
    const box = BufferUtils.decode(
      Box,
      encode({ inner: { inner: { name: text, names: [`剑${text}`] } }, code: 9 }),
    );
    expect(box.inner?.inner?.name === text && box.inner.inner.names[0] === `剑${text}`, `${size}`).toBe(true);
    expect(box.code).toBe(9);
  }
});
