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
/** Holds the mark of what was baked last. */
const mark = join(root, 'build/art-inputs.txt');

const hash = (...parts: (string | Buffer)[]) => {
  const digest = createHash('sha256');
  for (const part of parts) digest.update(part);
  return digest.digest('hex').slice(0, 8);
};

/** A mark that changes with everything that the art is made from. */
function inputs(): string {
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

/** Taken as early as the drawings are read: whoever changes them meanwhile has another mark. */
const wanted = inputs();

/** Writes a file whose name tells its content. */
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

/** Does nothing while what it baked last is still what it would bake. */
export async function bakeArt(): Promise<void> {
  if (existsSync(index) && existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return;
  const begin = performance.now();
  rmSync(mark, { force: true });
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
  // Last, so that a run that was cut short is done again.
  writeFileSync(mark, wanted);
  console.log(`Art baked in ${((performance.now() - begin) / 1000).toFixed(1)} s`);
}

if (process.argv[1] === import.meta.filename) await bakeArt();
