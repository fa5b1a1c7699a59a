import { describe, expect, it } from 'vitest';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { BinaryWriter } from '#runtime/codec/BinaryWriter';

type Kind = 'Byte' | 'Short' | 'Int' | 'Long' | 'Number' | 'String';

/** Limits of each number type, and texts of the lengths around which their encoding changes. */
const values: [Kind, (number | string)[]][] = [
  ['Byte', [0, 1, 254, 255]],
  ['Short', [0, 0x0102, 0xffff]],
  ['Int', [0, -1, 0x01020304, 2 ** 31 - 1, -(2 ** 31)]],
  ['Long', [0, -1, 2 ** 32, -(2 ** 32) - 1, 123456789012345, Number.MAX_SAFE_INTEGER, Number.MIN_SAFE_INTEGER]],
  ['Number', [0, 0.1, -1e300, Number.POSITIVE_INFINITY]],
  ['String', ['', 'a', 'a\0b', '剑', '\ufeff标记', '🗡️ mixed 剑', ...[31, 32, 33, 64, 65, 127, 128, 20000].flatMap((n) => ['x'.repeat(n), '勇'.repeat(n)])]],
]; // biome-ignore format: a table
const fields = values.flatMap(([kind, list]) => list.map((value) => ({ kind, value })));

function writeAll(littleEndian: boolean): Uint8Array {
  const writer = new BinaryWriter(littleEndian);
  for (const { kind, value } of fields) writer[`write${kind}`](value as never);
  return writer.buffer;
}

function readerOf(bytes: Uint8Array, littleEndian = false): BinaryReader {
  const reader = new BinaryReader();
  reader.init(bytes, littleEndian);
  return reader;
}

it.each([false, true])('every value comes back (little-endian: %s)', (littleEndian) => {
  const reader = readerOf(writeAll(littleEndian), littleEndian);
  for (const { kind, value } of fields) {
    const back = reader[`read${kind}`]();
    expect(back === value, `${kind} ${String(value).slice(0, 40)}`).toBe(true);
  }
  expect(reader.isReadEnd).toBe(true);
});

it('writes the bytes that the server and the table files have', () => {
  const write = (littleEndian: boolean) => {
    const writer = new BinaryWriter(littleEndian);
    writer.writeShort(0x0102);
    writer.writeInt(0x03040506);
    writer.writeLong(0x0708);
    writer.writeString('é');
    return Buffer.from(writer.buffer).toString('hex');
  };
  expect(write(false)).toBe('0102030405060000000000000708' + '02c3a9');
  expect(write(true)).toBe('0201060504030807000000000000' + '02c3a9');
});

describe('reading past the end', () => {
  it.each([
    ['readByte', []],
    ['readShort', [1]],
    ['readInt', [1, 2, 3]],
    ['readLong', [1, 2, 3, 4, 5, 6, 7]],
    ['readNumber', [1, 2, 3, 4, 5, 6, 7]],
    ['readString', [3, 65, 66]],
    ['readString', [0x80]],
    ['readString', [0xff, 0xff, 0xff, 0xff, 0xff, 0xff, 1]],
  ] as const)('%s of %j raises an error', (read, bytes) => {
    expect(() => readerOf(new Uint8Array(bytes))[read]()).toThrow(RangeError);
  });

  it('raises an error for a number of bytes, and after an offset beyond the end', () => {
    const reader = readerOf(new Uint8Array(4));
    expect(() => reader.readBytes(5)).toThrow(RangeError);
    expect(() => reader.readBytes(-1)).toThrow(RangeError);
    expect(reader.offset, 'a failed read does not move on').toBe(0);
    reader.offset = 6;
    expect(reader.isReadEnd).toBe(true);
    expect(() => reader.readByte()).toThrow(RangeError);
  });
});

it('returns copies of its bytes, also from a part of a larger array', () => {
  const source = Buffer.from([9, 9, 1, 2, 3, 4]);
  const reader = readerOf(source.subarray(2));
  const first = reader.readBytes(2);
  const rest = reader.readBytes();
  source.fill(0);
  expect([[...first], [...rest], reader.length]).toEqual([[1, 2], [3, 4], 4]);
});
