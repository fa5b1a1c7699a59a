/**
 * Builds the static site: the pages, the stand-in art and the table files. `npx tsx tools/build/site.ts FOLDER` builds
 * it elsewhere than in dist/.
 */
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, rmSync, statSync, utimesSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { build } from 'vite';
import { packFiles } from '#server/staticFiles';
import { makeSettings } from '../settings/settings';
import { gatherFiles } from './gatherFiles';
import { writeTables } from './tables';

const root = join(import.meta.dirname, '../..');

/** Gives the page an id that changes with any file of the site, by which open pages notice a newer release. */
function markRelease(site: string): void {
  const hash = createHash('sha256');
  const files = readdirSync(site, { recursive: true, withFileTypes: true }).filter((entry) => entry.isFile());
  for (const path of files.map(({ parentPath, name }) => join(parentPath, name)).sort()) {
    hash.update(path.slice(site.length)).update(readFileSync(path));
  }
  const page = join(site, 'index.html');
  const { atime, mtime } = statSync(page);
  const mark = `<html data-release="${hash.digest('hex').slice(0, 16)}"`;
  writeFileSync(page, readFileSync(page, 'utf8').replace('<html', mark));
  // The next start rebuilds the site if a source is newer than the page, such as one that was saved during the build.
  utimesSync(page, atime, mtime);
}

export async function buildSite(site = join(root, 'dist')): Promise<void> {
  makeSettings();
  await build({
    root,
    configFile: join(root, 'vite.config.ts'),
    logLevel: 'warn',
    build: { outDir: site, emptyOutDir: true },
  });
  const tables = join(root, 'build/tables');
  writeTables(tables);
  const files = join(site, 'assets');
  rmSync(files, { recursive: true, force: true });
  await gatherFiles(tables, files);
  markRelease(site);
  await packFiles(site);
}

if (process.argv[1] === import.meta.filename) {
  const [, , folder] = process.argv;
  await buildSite(folder && resolve(folder));
}
