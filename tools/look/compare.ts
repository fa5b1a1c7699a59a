/** Compares two folders of screen pictures, and saves those that differ side by side. */
import { existsSync, mkdirSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';

const usage = `npm run compare -- BEFORE AFTER
  BEFORE, AFTER       two folders with pictures of the same screens. Those that differ are saved in
                      build/changed-screens: before, after, and their differences in red`;

/** Folder of the saved pictures. */
const result = join(import.meta.dirname, '../../build/changed-screens');
/** Pixels between the pictures that stand side by side. */
const GAP = 8;
/** Colours of pixels, as the bytes alpha, blue, green and red. */
const [RED, WHITE] = [0xff0000ff, 0xffffffff];

const [before, after] = process.argv.slice(2);
if (!after) {
  console.log(usage);
  process.exit(2);
}

/** Whether two pixels differ visibly. Colours of the same picture, drawn twice, may differ by 1. */
const differs = (a: number, b: number) =>
  a !== b && [0, 8, 16].some((shift) => Math.abs(((a >> shift) & 255) - ((b >> shift) & 255)) > 1);

/** Reads a picture's size and its pixels, one number each. */
async function read(file: string) {
  const { data, info } = await sharp(file).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
  return { info, pixels: new Uint32Array(new Uint8Array(data).buffer) };
}

/** Compares two pictures. If they differ, saves them side by side. Returns the share of pixels that differ. */
async function compare(name: string): Promise<number> {
  const pictures = await Promise.all([read(join(before, name)), read(join(after, name))]);
  const [old, now] = pictures;
  const isResized = old.info.width !== now.info.width || old.info.height !== now.info.height;
  const marks = now.pixels.map((pixel, i) => (isResized || differs(pixel, old.pixels[i]) ? RED : WHITE));
  const changed = marks.reduce((sum, mark) => sum + Number(mark === RED), 0);
  if (!changed) return 0;
  const width = Math.max(old.info.width, now.info.width);
  const height = Math.max(old.info.height, now.info.height);
  const parts = [...pictures, { info: now.info, pixels: marks }].map(({ info, pixels }, i) => ({
    input: Buffer.from(pixels.buffer),
    raw: info,
    left: i * (width + GAP),
    top: 0,
  }));
  const page = { width: 3 * width + 2 * GAP, height, channels: 3, background: 'black' } as const;
  await sharp({ create: page }).composite(parts).png().toFile(join(result, name));
  return changed / marks.length;
}

const pictures = (folder: string) => readdirSync(folder).filter((name) => name.endsWith('.png'));
const names = new Set([...pictures(before), ...pictures(after)]);
rmSync(result, { recursive: true, force: true });
mkdirSync(result, { recursive: true });
const shares: [name: string, share: number][] = [];
for (const name of names) {
  const lacking = [before, after].find((folder) => !existsSync(join(folder, name)));
  if (lacking) console.log(`${name} is missing in ${lacking}`);
  else shares.push([name, await compare(name)]);
}
const changes = shares.filter(([, share]) => share).sort(([, a], [, b]) => b - a);
for (const [name, share] of changes) console.log(`${(100 * share).toFixed(2).padStart(6)} %  ${name}`);
console.log(`${changes.length} of ${shares.length} pictures differ. They are in ${result}`);
