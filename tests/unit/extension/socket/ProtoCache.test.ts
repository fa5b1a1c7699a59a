import { expect, it } from 'vitest';
import type { ServerFrame } from '#extension/socket/frames';
import { ProtoCache } from '#extension/socket/ProtoCache';

const part = (partId: number, other: Partial<ServerFrame> = {}): ServerFrame => ({
  size: 0,
  ssid: 1,
  partId,
  partCount: 3,
  module: 3,
  cmd: 9,
  compressed: false,
  payload: Uint8Array.of(partId),
  ...other,
});

it.each([
  ['out of order', []],
  ['with one that came twice', [part(2)]],
  ['with one of another command', [part(1, { cmd: 11 })]],
  ['with one of another split', [part(1, { partCount: 4 })]],
])('a split reply is joined once all its parts are there: %s', (_name, strays) => {
  const cache = new ProtoCache();
  const joined = [part(2), ...strays, part(0), part(1)].map((frame) => cache.addPart(frame));
  expect(joined.filter((bytes) => bytes)).toEqual([Uint8Array.of(0, 1, 2)]);
  expect(joined.at(-1)).toBeDefined();
});
