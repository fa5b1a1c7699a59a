import { createHash } from 'node:crypto';
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, extname, join } from 'node:path';

/** Files under assets/ that the game loads by their paths; code isn't among them. */
const LOADED = new Set([
  '.png',
  '.webp',
  '.jpg',
  '.json',
  '.atlas',
  '.txt',
  '.bin',
  '.mp3',
  '.ogg',
  '.wav',
  '.ttf',
  '.fnt',
]);

function* walk(folder: string, path = ''): Generator<string> {
  if (!existsSync(folder)) return;
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const inner = path ? `${path}/${entry.name}` : entry.name;
    if (entry.isDirectory()) yield* walk(join(folder, entry.name), inner);
    else if (LOADED.has(extname(entry.name))) yield inner;
  }
}

/**
 * Copies every real file of the bundles to the site, with a hash in its name, and writes the one list of them all:
 * bundle, then path, then file.
 */
export function copyFiles(from: string, to: string): void {
  const lists: Record<string, Record<string, string>> = {};
  for (const path of walk(from)) {
    const bundle = path.slice(0, path.indexOf('/'));
    if (!bundle) continue;
    const inner = path.slice(bundle.length + 1);
    const hash = createHash('sha256')
      .update(readFileSync(join(from, path)))
      .digest('hex')
      .slice(0, 8);
    const file = inner.replace(/(\.[^./]+)$/, `.${hash}$1`);
    const target = join(to, bundle, file);
    mkdirSync(dirname(target), { recursive: true });
    copyFileSync(join(from, path), target);
    lists[bundle] ??= {};
    lists[bundle][inner] = file;
  }
  mkdirSync(to, { recursive: true });
  writeFileSync(join(to, 'files.json'), JSON.stringify(lists));
}
