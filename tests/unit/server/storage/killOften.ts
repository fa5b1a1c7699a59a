import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect } from 'vitest';
import { lettersOf } from '#server/game/world/index';
import { village } from '../village';
import { gifts, given } from './giver';

/** In milliseconds. */
const MOST_LOST = 2000;

/** Kills a server in the middle of changes to two accounts and to what is between them, and looks at what it has left. */
export async function killOften(times: number): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'kills-'));
  const lines: string[] = [];
  for (let i = 0; i < times; i++) {
    const told = await giveUntilKilled(folder, i % 3 ? 'half' : 'any', 250 + ((i * 61.8) % 250));
    const town = village(folder, (line) => lines.push(line));
    const [anna, bella] = [await town.join('anna'), await town.join('bella')];
    const { count } = given(anna.player);
    expect(gifts(anna.player).count).toBe(count);
    expect(lettersOf(bella.player, bella.id).at(-1)?.amounts ?? [[3, 1, 0]]).toEqual([[3, 1, count]]);
    const [, end] = told[told.length - 1];
    const [, firstLost] = told.find(([number]) => number > count) ?? [0, end];
    expect(end - firstLost).toBeLessThan(MOST_LOST);
    await town.close();
  }
  expect(lines).toEqual([]);
  rmSync(folder, { recursive: true });
}

/** Answers what was given: its number, and when. */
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
