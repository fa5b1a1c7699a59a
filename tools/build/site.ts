/** Builds the static site in dist/: the pages, the stand-in art and the table files. */
import { cpSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';
import { bakeArt } from '../art/bake';
import { makeSettings } from '../settings/settings';
import { copyExternalFiles, copyFiles } from './files';
import { writeTables } from './tables';

const root = join(import.meta.dirname, '../..');

export async function buildSite(): Promise<void> {
  makeSettings();
  await bakeArt();
  await build({ root, configFile: join(root, 'vite.config.ts'), logLevel: 'warn' });
  const tables = join(root, 'build/tables');
  writeTables(tables);
  const files = join(root, 'dist/assets');
  rmSync(files, { recursive: true, force: true });
  cpSync(join(root, 'build/assets'), files, { recursive: true });
  copyFiles([join(root, 'assets'), tables], files);
  copyExternalFiles(join(root, 'assets'), files);
}

if (process.argv[1] === import.meta.filename) await buildSite();
