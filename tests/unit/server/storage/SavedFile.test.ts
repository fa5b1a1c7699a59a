import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { readSaved } from '#server/storage/SavedFile';

test('a kill at any moment loses nothing that was on the disk', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'saved-'));
  const path = join(folder, 'value.json');
  const lines: string[] = [];
  const writer = join(import.meta.dirname, 'writer.ts');
  let count = 0;
  const kill = async (ms: number) => {
    const child = spawn(process.execPath, ['--import', 'tsx', writer, path, String(count)]);
    let told = '';
    child.stdout.on('data', (text) => {
      if (!told) setTimeout(() => child.kill('SIGKILL'), ms);
      told += text;
    });
    await new Promise((resolve) => child.once('close', resolve));
    const saved = readSaved(path, (line) => lines.push(line)) as { count: number };
    const lastTold = Number(told.trim().split('\n').at(-1));
    expect(lastTold).toBeGreaterThan(count);
    expect(saved.count).toBeGreaterThanOrEqual(lastTold);
    count = saved.count;
  };
  for (let i = 0; i < 8; i++) await kill(20 + i * 7.3);
  expect(lines).toEqual([]);
  rmSync(folder, { recursive: true });
}, 30_000);
