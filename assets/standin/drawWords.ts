import { CanvasSource, Texture } from 'pixi.js';
import { typefaceOf } from '#engine/text/measure/typefaces';
import { i18n } from '#runtime/i18n';
import type { WordLook, Words } from './rules';

interface Look {
  readonly size: number;
  readonly letters: readonly [top: string, bottom: string];
  readonly outline: string;
  /** Width of the outline, as a share of the font size. */
  readonly outlineWidth?: number;
  /** Fill of a plate behind the words. */
  readonly plate?: readonly [top: string, bottom: string];
}

const BROWN = '#4a2d17';
/** Pixels per design unit. */
const RESOLUTION = 2;

const onPlate = (top: string, bottom: string): Look => ({
  size: 24,
  letters: ['#ffffff', '#ffffff'],
  outline: bottom,
  plate: [top, bottom],
});

const looks: Readonly<Record<WordLook, Look>> = {
  title: { size: 76, letters: ['#fff3a1', '#ffc531'], outline: BROWN },
  lost: { size: 60, letters: ['#ffffff', '#d3deeb'], outline: '#3a2616' },
  alarm: { size: 108, letters: ['#ffffff', '#ffffff'], outline: '#3a2616' },
  jump: { size: 30, letters: ['#ffe14d', '#ffe14d'], outline: '#3a2616' },
  plain: { size: 32, letters: ['#ffffff', '#ffffff'], outline: BROWN },
  name: { size: 32, letters: ['#ffffff', '#ffffff'], outline: BROWN, outlineWidth: 0.08 },
  tag_1: onPlate('#c3cad3', '#8d97a4'),
  tag_2: onPlate('#a9dc6c', '#5d9c28'),
  tag_3: onPlate('#85cdfa', '#2a80bb'),
  tag_4: onPlate('#c797f7', '#7a43bd'),
  tag_5: onPlate('#ffbd78', '#cf6b15'),
  tag_6: onPlate('#ff9a92', '#c93535'),
  tag_7: onPlate('#ffdc5e', '#c98c0c'),
  tag_8: onPlate('#cfb26a', '#6e5320'),
};

/** Look of the plate that shows part of the path where no rule knows a picture. */
const plateLook: Look = {
  size: 18,
  letters: ['#a98459', '#a98459'],
  outline: '#f6e6c6',
  plate: ['#f8ead0', '#efdcb8'],
};

type Context = CanvasRenderingContext2D;

function verticalGradient(
  context: Context,
  height: number,
  [top, bottom]: readonly [string, string],
): CanvasGradient {
  const gradient = context.createLinearGradient(0, 0, 0, height);
  gradient.addColorStop(0, top);
  gradient.addColorStop(1, bottom);
  return gradient;
}

/** Traces a box with round corners. Browsers of 2021 lack `roundRect`. */
function traceRoundedBox(context: Context, width: number, height: number, radius: number): void {
  context.moveTo(radius, 0);
  context.arcTo(width, 0, width, height, radius);
  context.arcTo(width, height, 0, height, radius);
  context.arcTo(0, height, 0, 0, radius);
  context.arcTo(0, 0, width, 0, radius);
}

function draw(
  text: string,
  { size, letters, outline, plate, outlineWidth = plate ? 0.12 : 0.15 }: Look,
  minSide = 0,
): Texture {
  const canvas = document.createElement('canvas');
  const context = canvas.getContext('2d')!;
  const font = typefaceOf().css(size);
  context.font = font;
  const edge = plate ? size * 0.6 : size * 0.16;
  const width = Math.max(minSide, Math.ceil(context.measureText(text).width + 2 * edge));
  const height = Math.max(minSide, Math.ceil(size * 1.36 + (plate ? size * 0.4 : 0)));
  canvas.width = width * RESOLUTION;
  canvas.height = height * RESOLUTION;
  context.scale(RESOLUTION, RESOLUTION);
  if (plate) {
    context.fillStyle = verticalGradient(context, height, plate);
    context.beginPath();
    traceRoundedBox(context, width, height, size * 0.55);
    context.fill();
  }
  // Resizing a canvas resets its context.
  context.font = font;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  context.lineJoin = 'round';
  context.lineWidth = size * outlineWidth;
  context.strokeStyle = outline;
  context.fillStyle = verticalGradient(context, height, letters);
  context.strokeText(text, width / 2, height * 0.53);
  context.fillText(text, width / 2, height * 0.53);
  return new Texture({ source: new CanvasSource({ resource: canvas, resolution: RESOLUTION }) });
}

export const drawWords = ({ text, look }: Words): Texture => draw(i18n(text), looks[look]);

/** Draws a plate with the last part of a path, without its prefix and shortened to a few letters. */
export function drawPlate(path: string): Texture {
  const name = path.slice(path.lastIndexOf('/') + 1).replace(/^.*_(img|icon|btn|bg)_/, '');
  return draw(name.length > 9 ? `${name.slice(0, 8)}…` : name, plateLook, 80);
}
