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

/** Art and texts that the game loads outside its bundles, by a list of their own. */
const EXTERNAL = 'ext-res';

const digest = (file: string) => createHash('sha256').update(readFileSync(file)).digest('hex');

function copy(from: string, to: string): void {
  mkdirSync(dirname(to), { recursive: true });
  copyFileSync(from, to);
}

function* walk(folder: string, path = ''): Generator<string> {
  if (!existsSync(folder)) return;
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const inner = path ? `${path}/${entry.name}` : entry.name;
    if (entry.isDirectory()) yield* walk(join(folder, entry.name), inner);
    else if (LOADED.has(extname(entry.name))) yield inner;
  }
}

/**
 * Copies every real file of the bundles in these folders to the site, with a hash in its name. Writes one list of all
 * files: bundle, then path, then file.
 */
export function copyFiles(folders: readonly string[], to: string): void {
  const lists: Record<string, Record<string, string>> = {};
  const files = folders.flatMap((from) => [...walk(from)].map((path) => ({ from, path })));
  for (const { from, path } of files) {
    const bundle = path.slice(0, path.indexOf('/'));
    if (!bundle || bundle === EXTERNAL) continue;
    const inner = path.slice(bundle.length + 1);
    const source = join(from, path);
    const file = inner.replace(/(\.[^./]+)$/, `.${digest(source).slice(0, 8)}$1`);
    copy(source, join(to, bundle, file));
    lists[bundle] ??= {};
    lists[bundle][inner] = file;
  }
  mkdirSync(to, { recursive: true });
  writeFileSync(join(to, 'files.json'), JSON.stringify(lists));
}

/** Copies the external files with five digits of their digest in their names, and writes a list of these names. */
export function copyExternalFiles(from: string, to: string): void {
  const versions: Record<string, string> = {};
  for (const path of walk(join(from, EXTERNAL))) {
    const file = join(from, EXTERNAL, path);
    versions[path] = path.replace(/(\.[^./]+)?$/, `_${digest(file).slice(0, 5)}$1`);
    copy(file, join(to, EXTERNAL, versions[path]));
    // For clients that couldn't load the list.
    copy(file, join(to, EXTERNAL, path));
  }
  mkdirSync(join(to, EXTERNAL), { recursive: true });
  writeFileSync(join(to, EXTERNAL, 'version.json'), JSON.stringify(versions));
}
