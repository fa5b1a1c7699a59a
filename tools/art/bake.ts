/**
 * Bakes the stand-in art: the icon set's drawings and the interface's own shapes, on pages that load when a picture
 * on them is first asked for. `npx tsx tools/art/bake.ts` bakes them by themselves.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { ART_INDEX, type ArtIndex, type MixedPage, type SquarePages } from '#assets/standin/ArtIndex';
import { bakeOnce } from './bakeOnce';
import { GAP } from './pack';
import { mixedPages, type SquareSet, squareSets } from './pages';

const root = join(import.meta.dirname, '../..');
const index = join(root, 'build/assets', ART_INDEX);
const target = dirname(index);
/** File with the hash of the sources that were baked last. */
const hashFile = join(root, 'build/art-inputs.txt');

const hash = (...parts: (string | Buffer)[]) => {
  const digest = createHash('sha256');
  for (const part of parts) digest.update(part);
  return digest.digest('hex').slice(0, 8);
};

/** Hash of all files and packages that the art is made from. */
function hashSources(): string {
  const files = ['tools/art', 'assets/standin'].flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
      .filter((name) => name.endsWith('.ts'))
      .sort()
      .map((name) => join(root, folder, name)),
  );
  const packages = ['sharp', '@iconify-json/fluent-emoji-flat'].map((name) =>
    join(root, 'node_modules', name, 'package.json'),
  );
  return hash(...[...files, ...packages].map((file) => readFileSync(file)));
}

/** Computed when the drawings are loaded, so a later change to them leads to another bake. */
const currentHash = hashSources();

/** Writes a file with the hash of its content in its name. */
function write(name: string, kind: string, bytes: Buffer): string {
  const file = `${name}.${hash(bytes)}.${kind}`;
  writeFileSync(join(target, file), bytes);
  return file;
}

async function bakeSquares({ kind, side, columns, pages }: SquareSet): Promise<SquarePages> {
  const files = pages.map(async (page) => {
    const { bytes, pictures } = await bakeOnce(page, columns);
    const names = Object.keys(pictures).map((name) => name.slice(kind.length + 1));
    return [write(page.name, 'webp', bytes), names.join(' ')];
  });
  const { resolution } = pages[0];
  const pixels = side * resolution;
  const done = Object.fromEntries(await Promise.all(files));
  return { kind, resolution, side: pixels, step: pixels + GAP, columns, files: done };
}

/** Bakes the art, unless its sources are unchanged since the last time. */
export async function bakeArt(): Promise<void> {
  if (existsSync(index) && existsSync(hashFile) && readFileSync(hashFile, 'utf8') === currentHash) return;
  const begin = performance.now();
  rmSync(hashFile, { force: true });
  rmSync(target, { recursive: true, force: true });
  mkdirSync(target, { recursive: true });
  const pages = mixedPages().map(async (page): Promise<MixedPage> => {
    const { bytes, pictures } = await bakeOnce(page);
    return { file: write(page.name, 'webp', bytes), resolution: page.resolution, pictures };
  });
  const art: ArtIndex = {
    mixed: await Promise.all(pages),
    squares: await Promise.all(squareSets().map(bakeSquares)),
  };
  writeFileSync(index, JSON.stringify(art));
  // Written last, so an interrupted run is repeated.
  writeFileSync(hashFile, currentHash);
  console.log(`Art baked in ${((performance.now() - begin) / 1000).toFixed(1)} s`);
}

if (process.argv[1] === import.meta.filename) await bakeArt();
