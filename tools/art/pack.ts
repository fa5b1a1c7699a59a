import sharp, { type Sharp } from 'sharp';
import type { Place } from '#assets/standin/ArtIndex';
import type { Drawing } from './Drawing';
import type { Page } from './pages';
import { svg } from './svg';

/**
 * Pixels between two pictures, filled with copies of their edges. So stretched pictures show no seams, and pictures
 * shown at a quarter of their size, from a mipmap, show nothing of their neighbours.
 */
export const GAP = 8;
const EDGE = GAP / 2;

interface Sized {
  readonly width: number;
  readonly height: number;
}

interface Placed<T> {
  readonly places: { item: T; x: number; y: number }[];
  readonly width: number;
  readonly height: number;
}

/** Puts pictures in rows, the highest first, on a page that is about square or `columns` pictures wide. */
function arrange<T extends Sized>(items: readonly T[], columns?: number): Placed<T> {
  const area = items.reduce((sum, { width, height }) => sum + width * height, 0);
  const widest = Math.max(...items.map(({ width }) => width));
  const limit = columns ? columns * widest : Math.max(widest, Math.ceil(Math.sqrt(area) * 1.05));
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

/** Margin around a standing figure, which keeps its outline smooth. */
const MARGIN = 1;

/** Enlarges a drawing to fill its frame, and places it on the lower edge. */
async function stand({ width, height, body }: Drawing): Promise<string> {
  const { info } = await sharp(Buffer.from(svg(width, height, body, 2)))
    .trim()
    .toBuffer({ resolveWithObject: true });
  const [left, top] = [info.trimOffsetLeft ?? 0, info.trimOffsetTop ?? 0].map((offset) => -offset / 2);
  const [trimmedWidth, trimmedHeight] = [info.width / 2, info.height / 2];
  const scale = Math.min((width - 2 * MARGIN) / trimmedWidth, (height - 2 * MARGIN) / trimmedHeight);
  const x = width / 2 - (left + trimmedWidth / 2) * scale;
  const y = height - MARGIN - (top + trimmedHeight) * scale;
  return `<g transform="translate(${x} ${y}) scale(${scale})">${body}</g>`;
}

async function draw(drawing: Drawing, resolution: number) {
  const { width, height, isStanding } = drawing;
  const body = isStanding ? await stand(drawing) : drawing.body;
  const edges = { top: EDGE, left: EDGE, right: EDGE, bottom: EDGE, extendWith: 'copy' as const };
  const picture = sharp(Buffer.from(svg(width, height, body, resolution)))
    .ensureAlpha()
    .extend(edges);
  const { data, info } = await picture.raw().toBuffer({ resolveWithObject: true });
  return { input: data, raw: { width: info.width, height: info.height, channels: 4 as const } };
}

async function compress(image: Sharp, compression: Page['compression']): Promise<Buffer> {
  if (compression === 'soft') return image.webp({ quality: 78, alphaQuality: 80, effort: 4 }).toBuffer();
  // A palette quarters the file's size. As a page holds few gradients, no colour steps are visible.
  const fewColors = await image.png({ palette: true, quality: 100, dither: 0 }).toBuffer();
  return sharp(fewColors).webp({ lossless: true, effort: 4 }).toBuffer();
}

/** Draws a page. Pictures of one size keep the order of the drawings. */
export async function bakePage(page: Page, columns?: number) {
  const { resolution } = page;
  const drawn = Object.entries(page.drawings()).map(async ([name, drawing]) => {
    const { input, raw } = await draw(drawing, resolution);
    return { name, borders: drawing.borders, input, raw, width: raw.width, height: raw.height };
  });
  const { places, width, height } = arrange(await Promise.all(drawn), columns);
  const pictures: Record<string, Place> = {};
  for (const { item, x, y } of places) {
    const border = item.borders?.map((side) => side * resolution) ?? [];
    pictures[item.name] = [x + EDGE, y + EDGE, item.width - GAP, item.height - GAP, ...border];
  }
  const parts = places.map(({ item, x, y }) => ({ input: item.input, raw: item.raw, left: x, top: y }));
  const canvas = sharp({ create: { width, height, channels: 4, background: '#0000' } });
  const pixels = await canvas.composite(parts).raw().toBuffer();
  return {
    pictures,
    bytes: await compress(sharp(pixels, { raw: { width, height, channels: 4 } }), page.compression),
  };
}
