import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { bakePage } from './pack';
import type { Page } from './pages';

const root = join(import.meta.dirname, '../..');
const kept = join(root, 'build/pages');
/** How pages are made, besides what is on them. */
const makers = ['tools/art/pack.ts', 'tools/art/svg.ts', 'node_modules/sharp/package.json'];

type Baked = Awaited<ReturnType<typeof bakePage>>;

/** Another server of this checkout may read it meanwhile. */
function keep(file: string, content: string | Buffer): void {
  const half = `${file}.${process.pid}`;
  writeFileSync(half, content);
  renameSync(half, file);
}

/** Bakes a page unless it has been baked before with just these drawings: a change of one costs one page. */
export async function bakeOnce(page: Page, columns?: number): Promise<Baked> {
  const digest = createHash('sha256').update(JSON.stringify([page, page.drawings(), columns]));
  for (const file of makers) digest.update(readFileSync(join(root, file)));
  const name = join(kept, digest.digest('hex').slice(0, 16));
  if (existsSync(`${name}.json`)) {
    return {
      pictures: JSON.parse(readFileSync(`${name}.json`, 'utf8')),
      bytes: readFileSync(`${name}.webp`),
    };
  }
  const baked = await bakePage(page, columns);
  mkdirSync(kept, { recursive: true });
  keep(`${name}.webp`, baked.bytes);
  keep(`${name}.json`, JSON.stringify(baked.pictures));
  return baked;
}
