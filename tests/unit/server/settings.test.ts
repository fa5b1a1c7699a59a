import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { makeSettings, readSettings } from '../../../tools/settings/settings';

let folder: string;
let file: string;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'settings-'));
  file = join(folder, 'settings.json');
});

afterEach(() => rmSync(folder, { recursive: true }));

test('the first start creates random settings, and later ones read the same', () => {
  expect(() => readSettings(file)).toThrow(/No .*settings\.json.*npm start/);
  const made = makeSettings(file);
  expect(readSettings(file)).toEqual(made);
  expect(makeSettings(file)).toEqual(made);
  expect(makeSettings(join(folder, 'other.json')).signKey).not.toBe(made.signKey);
});

test.each([
  ['half a file', (text: string) => text.slice(0, 60)],
  ['a missing key', (text: string) => text.replace('signKey', 'other')],
  ['a permission that is no boolean', (text: string) => text.replace('false', '"false"')],
  ['a key that is too short', (text: string) => text.replace(/("framePrefix": ")../, '$1')],
])('%s stops the build, and the message names no value', (_what, damage) => {
  const { framePrefix, signKey } = makeSettings(file);
  writeFileSync(file, damage(readFileSync(file, 'utf8')));
  expect(() => readSettings(file)).toThrow(/is damaged/);
  expect(() => readSettings(file)).not.toThrow(
    new RegExp(`${framePrefix.slice(2, 8)}|${signKey.slice(0, 8)}`),
  );
});
