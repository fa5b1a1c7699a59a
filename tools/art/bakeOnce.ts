import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { bakePage } from './pack';
import type { Page } from './pages';

const root = join(import.meta.dirname, '../..');
const cacheFolder = join(root, 'build/pages');
/** Files that influence how every page is baked. */
const commonSources = ['tools/art/pack.ts', 'tools/art/svg.ts', 'node_modules/sharp/package.json'];

type Baked = Awaited<ReturnType<typeof bakePage>>;

/** Writes to a temporary file first, as other processes of this checkout may read the file at any time. */
function writeAtomically(file: string, content: string | Buffer): void {
  const partial = `${file}.${process.pid}`;
  writeFileSync(partial, content);
  renameSync(partial, file);
}

/** Bakes a page, or takes it from the cache if it was baked from the same drawings before. */
export async function bakeOnce(page: Page, columns?: number): Promise<Baked> {
  const digest = createHash('sha256').update(JSON.stringify([page, page.drawings(), columns]));
  for (const file of commonSources) digest.update(readFileSync(join(root, file)));
  const name = join(cacheFolder, digest.digest('hex').slice(0, 16));
  if (existsSync(`${name}.json`)) {
    return {
      pictures: JSON.parse(readFileSync(`${name}.json`, 'utf8')),
      bytes: readFileSync(`${name}.webp`),
    };
  }
  const baked = await bakePage(page, columns);
  mkdirSync(cacheFolder, { recursive: true });
  writeAtomically(`${name}.webp`, baked.bytes);
  writeAtomically(`${name}.json`, JSON.stringify(baked.pictures));
  return baked;
}
