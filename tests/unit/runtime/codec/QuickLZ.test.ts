import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { md5 } from '#runtime/Digest';

const read = (name: string) => readFileSync(join(import.meta.dirname, 'fixtures', `${name}.qlz`));

/** Each sample with the digest of its original. */
const samples = {
  'one-byte': '9dd4e461268c8034f5c8564e155c67a6',
  eleven: 'cb9a682df69c195c09441c3bcbbe6562',
  short: 'c783fc272c1d22000615e931277b8746',
  run: '7aaa7dec709fa4fa82f3746abfd80bdb',
  random: '9e7b5cae474fc4a05b191b4669b2ede3',
  json: '46ddbc8a258ae90bc9237cde51d0a683',
  table: 'f02a6bb082bbf67758f6f9e8f2ac78a3',
};

it.each(Object.entries(samples))('unpacks "%s" of both levels', (name, digest) => {
  for (const level of [1, 3]) expect(md5(QuickLZ.decompress(read(`${name}.${level}`)))).toBe(digest);
});

it('reads the short header', () => {
  expect([...QuickLZ.decompress(new Uint8Array([0x4c, 5, 2, 7, 8]))]).toEqual([7, 8]);
});

it('packs without loss, and to no more than the original length plus a header', () => {
  let seed = 1;
  const random = (below: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % below;
  };
  const inputs = Object.keys(samples).map((name) => QuickLZ.decompress(read(`${name}.3`)));
  // Data of few distinct bytes have repetitions of all distances and lengths, up to the last byte.
  for (let length = 0; length < 400; length++) {
    const letters = 1 + random(5);
    inputs.push(Uint8Array.from({ length }, () => random(letters)));
  }
  const far = new Uint8Array(140_000).map(() => random(256));
  far.copyWithin(131_071, 0, 300);
  far.copyWithin(139_000, 7_000, 7_050);
  inputs.push(far);
  for (const input of inputs) {
    const packed = QuickLZ.compress(input);
    expect(packed.length).toBeLessThanOrEqual(input.length + 9);
    expect(md5(QuickLZ.decompress(packed))).toBe(md5(input));
  }
  const table = QuickLZ.decompress(read('table.3'));
  expect(QuickLZ.compress(table).length).toBeLessThanOrEqual(read('table.3').length);
});

describe('damaged data', () => {
  const changed = (change: (bytes: Uint8Array) => unknown, name = 'json.3') => {
    const bytes = new Uint8Array(read(name));
    const other = change(bytes);
    return other instanceof Uint8Array ? other : bytes;
  };
  const shortened = (bytes: Uint8Array, length: number) => {
    new DataView(bytes.buffer).setUint32(1, length, true);
    return bytes.slice(0, length);
  };

  it.each<[string, Uint8Array]>([
    ['nothing at all', new Uint8Array()],
    ['half a header', new Uint8Array([0x47, 1, 0, 0])],
    ['a part missing', changed((bytes) => bytes.slice(0, -1))],
    ['a part missing, with a size that fits', changed((bytes) => shortened(bytes, 2000))],
    ['the other level', changed((bytes) => bytes.set([0x4b]))],
    ['more than expected', changed((bytes) => bytes.set([0xff, 0xff, 0xff, 0xff], 5))],
    ['a stored size that differs', changed((bytes) => bytes.set([1], 5), 'random.3')],
    [
      'a match before the start',
      new Uint8Array([0x4f, 20, 30, 1, 0, 0, 0x80, 0xfd, 0xff, ...Array(11).fill(0)]),
    ],
    ['an empty slot', new Uint8Array([0x47, 20, 30, 1, 0, 0, 0x80, 0x11, 0x11, ...Array(11).fill(0)])],
  ])('%s raises an error', (_, bytes) => {
    expect(() => QuickLZ.decompress(bytes)).toThrow('Damaged');
  });

  it('is refused or unpacked to the size in its header', () => {
    for (const name of ['short.1', 'short.3', 'run.1', 'run.3']) {
      const size = QuickLZ.decompress(read(name)).length;
      for (let at = 9; at < read(name).length; at++) {
        for (let bit = 0; bit < 8; bit++) {
          const bytes = changed((copy) => copy.set([copy[at] ^ (1 << bit)], at), name);
          try {
            expect(QuickLZ.decompress(bytes)).toHaveLength(size);
          } catch (error) {
            expect(String(error)).toContain('Damaged');
          }
        }
      }
    }
  });
});
