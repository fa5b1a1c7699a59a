import type { Place } from '#assets/standin/ArtIndex';
import sharp, { type Sharp } from 'sharp';
import type { Page } from './pages';
import { svg } from './svg';

/** Free pixels between two pictures, filled with the pictures' own edges: what stretches never shows a seam. */
const GAP = 2;
const EDGE = GAP / 2;

interface Sized {
  readonly width: number;
  readonly height: number;
}

/** Puts pictures in rows, the highest first, on a page about as wide as high. */
function arrange<T extends Sized>(items: readonly T[]) {
  const area = items.reduce((sum, { width, height }) => sum + width * height, 0);
  const widest = Math.max(...items.map(({ width }) => width));
  const limit = Math.max(widest, Math.ceil(Math.sqrt(area) * 1.05));
  const places: { item: T; x: number; y: number }[] = [];
  let [x, y, row, used] = [0, 0, 0, 0];
  for (const item of [...items].sort((a, b) => b.height - a.height || b.width - a.width)) {
    if (x + item.width > limit) [x, y, row] = [0, y + row, 0];
    places.push({ item, x, y });
    x += item.width;
    row = Math.max(row, item.height);
    used = Math.max(used, x);
  }
  return { places, width: used, height: y + row };
}

/** A palette makes flat drawings half as large, and nobody sees it. Gradients would show steps. */
async function press(image: Sharp, how: Page['press']): Promise<Buffer> {
  if (how === 'soft') return image.webp({ quality: 78, alphaQuality: 80, effort: 4 }).toBuffer();
  if (how === 'exact') return image.webp({ nearLossless: true, quality: 60, effort: 4 }).toBuffer();
  const fewColors = await image.png({ palette: true, quality: 100, dither: 0 }).toBuffer();
  return sharp(fewColors).webp({ lossless: true, effort: 4 }).toBuffer();
}

export async function bakePage({ resolution, press: how, drawings }: Page) {
  const drawn = Object.entries(drawings()).map(async ([name, { width, height, borders, body }]) => {
    const sides = { top: EDGE, left: EDGE, right: EDGE, bottom: EDGE };
    const { data, info } = await sharp(Buffer.from(svg(width, height, body, resolution)))
      .ensureAlpha()
      .extend({ ...sides, extendWith: 'copy' })
      .raw()
      .toBuffer({ resolveWithObject: true });
    const size = { width: info.width, height: info.height };
    return { name, borders, input: data, raw: { ...size, channels: 4 as const }, ...size };
  });
  const { places, width, height } = arrange(await Promise.all(drawn));
  const parts = places.map(({ item, x, y }) => ({ input: item.input, raw: item.raw, left: x, top: y }));
  const pictures: Record<string, Place> = {};
  for (const { item, x, y } of places) {
    const border = item.borders?.map((side) => side * resolution) ?? [];
    pictures[item.name] = [x + EDGE, y + EDGE, item.width - GAP, item.height - GAP, ...border];
  }
  const canvas = sharp({ create: { width, height, channels: 4, background: '#0000' } });
  const pixels = await canvas.composite(parts).raw().toBuffer();
  return { pictures, bytes: await press(sharp(pixels, { raw: { width, height, channels: 4 } }), how) };
}
