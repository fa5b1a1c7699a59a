import { cp } from 'node:fs/promises';
import { join } from 'node:path';
import { alone } from '../art/alone';
import { bakeArt } from '../art/bake';
import { copyExternalFiles, copyFiles } from './files';

const root = join(import.meta.dirname, '../..');

/** Gathers all files that the game loads by their paths: stand-in art, real files and tables. */
export async function gatherFiles(tables: string, to: string): Promise<void> {
  await alone(async () => {
    await bakeArt();
    // Unlike this, `cpSync` fails on Windows in folders whose names aren't plain ASCII.
    await cp(join(root, 'build/assets'), to, { recursive: true });
  });
  copyFiles([join(root, 'assets'), tables], to);
  copyExternalFiles(join(root, 'assets'), to);
}
