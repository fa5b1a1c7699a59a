import { CanvasSource, Texture } from 'pixi.js';
import { typefaceOf } from '#engine/text/measure/typefaces';
import { i18n } from '#runtime/i18n';
import type { WordLook, Words } from './rules';

interface Look {
  readonly size: number;
  readonly letters: readonly [top: string, bottom: string];
  readonly outline: string;
  /** Its width, as a share of the size. */
  readonly line?: number;
  /** Fill of a plate behind the words. */
  readonly plate?: readonly [top: string, bottom: string];
}

const BROWN = '#4a2d17';
/** Pixels to a design unit. */
const RESOLUTION = 2;

const onPlate = (top: string, bottom: string): Look => ({
  size: 24,
  letters: ['#ffffff', '#ffffff'],
  outline: bottom,
  plate: [top, bottom],
});

const looks: Readonly<Record<WordLook, Look>> = {
  title: { size: 76, letters: ['#fff3a1', '#ffc531'], outline: BROWN },
  won: { size: 60, letters: ['#fff3a1', '#ffb52b'], outline: '#8a4a12' },
  lost: { size: 60, letters: ['#ffffff', '#d3deeb'], outline: '#3a2616' },
  alarm: { size: 108, letters: ['#ffffff', '#ffffff'], outline: '#3a2616' },
  jump: { size: 30, letters: ['#ffe14d', '#ffe14d'], outline: '#3a2616' },
  plain: { size: 32, letters: ['#ffffff', '#ffffff'], outline: BROWN },
  name: { size: 32, letters: ['#ffffff', '#ffffff'], outline: BROWN, line: 0.08 },
  tag_1: onPlate('#c3cad3', '#8d97a4'),
  tag_2: onPlate('#a9dc6c', '#5d9c28'),
  tag_3: onPlate('#85cdfa', '#2a80bb'),
  tag_4: onPlate('#c797f7', '#7a43bd'),
  tag_5: onPlate('#ffbd78', '#cf6b15'),
  tag_6: onPlate('#ff9a92', '#c93535'),
  tag_7: onPlate('#ffdc5e', '#c98c0c'),
  tag_8: onPlate('#cfb26a', '#6e5320'),
};

/** A quiet plate with a name on it, for what no rule knows. */
const unknown: Look = {
  size: 18,
  letters: ['#a98459', '#a98459'],
  outline: '#f6e6c6',
  plate: ['#f8ead0', '#efdcb8'],
};

type Paper = CanvasRenderingContext2D;

function shade(paper: Paper, height: number, [top, bottom]: readonly [string, string]): CanvasGradient {
  const paint = paper.createLinearGradient(0, 0, 0, height);
  paint.addColorStop(0, top);
  paint.addColorStop(1, bottom);
  return paint;
}

function draw(
  text: string,
  { size, letters, outline, plate, line = plate ? 0.12 : 0.15 }: Look,
  least = 0,
): Texture {
  const canvas = document.createElement('canvas');
  const paper = canvas.getContext('2d')!;
  const font = typefaceOf(undefined, true).css(size);
  paper.font = font;
  const edge = plate ? size * 0.6 : size * 0.16;
  const width = Math.max(least, Math.ceil(paper.measureText(text).width + 2 * edge));
  const height = Math.max(least, Math.ceil(size * 1.36 + (plate ? size * 0.4 : 0)));
  canvas.width = width * RESOLUTION;
  canvas.height = height * RESOLUTION;
  paper.scale(RESOLUTION, RESOLUTION);
  if (plate) {
    paper.fillStyle = shade(paper, height, plate);
    paper.beginPath();
    paper.roundRect(0, 0, width, height, size * 0.55);
    paper.fill();
  }
  // Setting its size has made the canvas forget everything.
  paper.font = font;
  paper.textAlign = 'center';
  paper.textBaseline = 'middle';
  paper.lineJoin = 'round';
  paper.lineWidth = size * line;
  paper.strokeStyle = outline;
  paper.fillStyle = shade(paper, height, letters);
  paper.strokeText(text, width / 2, height * 0.53);
  paper.fillText(text, width / 2, height * 0.53);
  return new Texture({ source: new CanvasSource({ resource: canvas, resolution: RESOLUTION }) });
}

export const drawWords = ({ text, look }: Words): Texture => draw(i18n(text), looks[look]);

/** Shows the part of a path that tells most, shortened to a few letters. */
export function drawPlate(path: string): Texture {
  const name = path.slice(path.lastIndexOf('/') + 1).replace(/^.*_(img|icon|btn|bg)_/, '');
  return draw(name.length > 9 ? `${name.slice(0, 8)}…` : name, unknown, 80);
}
