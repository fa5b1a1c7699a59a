import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect } from 'vitest';
import { lettersOf } from '#server/game/world/index';
import { createTestWorld } from '../testWorld';
import { gifts, given } from './giver';

/** Milliseconds of changes that a killed server may lose. */
const MAX_LOSS = 2000;

/** Kills a server while it changes two accounts and a shared file, and checks that what was saved fits together. */
export async function killOften(times: number): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'kills-'));
  const lines: string[] = [];
  for (let i = 0; i < times; i++) {
    const printed = await giveUntilKilled(folder, i % 3 ? 'half' : 'any', 250 + ((i * 61.8) % 250));
    const testWorld = createTestWorld(folder, (line) => lines.push(line));
    const [anna, bella] = [await testWorld.join('anna'), await testWorld.join('bella')];
    const { count } = given(anna.player);
    expect(gifts(anna.player).count).toBe(count);
    expect(lettersOf(bella.player, bella.id).at(-1)?.amounts ?? [[3, 1, 0]]).toEqual([[3, 1, count]]);
    const [, end] = printed[printed.length - 1];
    const [, firstLost] = printed.find(([number]) => number > count) ?? [0, end];
    expect(end - firstLost).toBeLessThan(MAX_LOSS);
    await testWorld.close();
  }
  expect(lines).toEqual([]);
  rmSync(folder, { recursive: true });
}

/** Returns the printed number and time of each gift. */
function giveUntilKilled(folder: string, mode: string, ms: number): Promise<number[][]> {
  const giver = join(import.meta.dirname, 'giver.ts');
  const args = ['--import', 'tsx', giver, folder, mode, String(ms)];
  return new Promise((resolve) => {
    execFile(process.execPath, args, (_killed, text, errors) => {
      expect(errors).toBe('');
      const whole = text.slice(0, text.lastIndexOf('\n')).split('\n');
      resolve(whole.map((line) => line.split(' ').map(Number)));
    });
  });
}
