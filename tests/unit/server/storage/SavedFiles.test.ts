import { mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { open, rename } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, onTestFinished, vi } from 'vitest';
import { SavedFiles } from '#server/storage/SavedFiles';

vi.mock(import('node:fs/promises'), { spy: true });

function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'saved-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

it('a file that cannot be written delays no other, and is written as soon as it can be', async () => {
  const folder = newFolder();
  const lines: string[] = [];
  const saved = new SavedFiles(folder, (line) => lines.push(line));
  const values = ['a', 'b', 'c'].map((name) => ({ name, count: 0 }));
  const savedFiles = values.map((value) => saved.keep(`${value.name}.json`, value, false));
  const onDisk = () =>
    values.map(({ name }) => JSON.parse(readFileSync(join(folder, `${name}.json`), 'utf8')).count);
  for (const file of savedFiles) file.touch();
  await saved.flush();
  // A folder blocks the path at which the next state of this file is written.
  mkdirSync(join(folder, 'b.json.next'));
  for (const count of [1, 2]) {
    for (const value of values) value.count = count;
    const saves = savedFiles.map((file) =>
      file.save().then(
        () => true,
        () => false,
      ),
    );
    expect(await Promise.all(saves)).toEqual([true, false, true]);
    expect(onDisk()).toEqual([count, 0, count]);
  }
  expect(lines).toEqual([expect.stringContaining('b.json')]);
  rmSync(join(folder, 'b.json.next'), { recursive: true });
  await expect.poll(onDisk, { timeout: 5000 }).toEqual([2, 2, 2]);
});

it('a file that another program reads for a moment is saved after that, as Windows replaces no open file', async () => {
  const folder = newFolder();
  const saved = new SavedFiles(folder, console.error);
  const value = { count: 0 };
  const file = saved.keep('a.json', value, false);
  await file.save();
  value.count = 1;
  vi.mocked(rename).mockRejectedValueOnce(Object.assign(new Error('The file is open'), { code: 'EPERM' }));
  await file.save();
  expect(JSON.parse(readFileSync(join(folder, 'a.json'), 'utf8'))).toEqual(value);
});

it('thousands of files are saved with few of them open at a time', async () => {
  const saved = new SavedFiles(newFolder(), console.error);
  const { open: openFile } = await vi.importActual<typeof import('node:fs/promises')>('node:fs/promises');
  let [openCount, maxOpen] = [0, 0];
  vi.mocked(open).mockImplementation(async (...args) => {
    maxOpen = Math.max(maxOpen, ++openCount);
    const file = await openFile(...args);
    const { close } = file;
    file.close = () => {
      openCount--;
      return close.call(file);
    };
    return file;
  });
  onTestFinished(() => void vi.mocked(open).mockReset());
  for (let i = 0; i < 2000; i++) saved.keep(`${i}.json`, { i }, false).touch();
  await saved.flush();
  expect(maxOpen).toBeGreaterThan(1);
  expect(maxOpen).toBeLessThan(100);
});
