/*
 * Draws a closed letter, an opened one and a square pattern of dark cells. The letters are layered
 * from back to front at fixed coordinates, while the pattern works out its cells from the width.
 */
import type { ThingName } from '#assets/standin/kit';
import { box, disc, line, path } from '../svg';
import type { Skin } from './Skins';

const [PAPER, SHADE, EDGE] = ['#fffaf0', '#f1dfc0', '#c99f6c'];
const edge = line(EDGE, 2.5);
const seal = disc(40, 44, 10, '#d8453a') + disc(40, 44, 6.5, '#f2695c') + disc(38, 42, 2, '#ffb3a6');

/** An unread letter. */
const sealed: Skin = () =>
  box(5, 16, 70, 50, 7, PAPER) +
  path('M8 64 L32 42 M72 64 L48 42', edge) +
  path('M7 19 L40 46 L73 19 C72 17 70 16 68 16 H12 C10 16 8 17 7 19 Z', SHADE) +
  path('M7 19 L40 46 L73 19', edge) +
  box(5, 16, 70, 50, 7, edge) +
  seal;

/** A read letter, whose sheet looks out. */
const open: Skin = () => {
  // The sheet lies over the back of the envelope and under its front. It reaches down to 59, and
  // the front hides it below a fold whose lowest point is 56, so it looks tucked in.
  const lines = [24, 32, 40].map((y, i) => path(`M26 ${y} H${[54, 48, 54][i]}`, line('#d9bd92', 3))).join('');
  return (
    path('M5 34 L40 8 L75 34 Z', SHADE) +
    path('M5 34 L40 8 L75 34', edge) +
    box(17, 15, 46, 44, 4, '#fff') +
    box(17, 15, 46, 44, 4, line('#e3cba3', 2)) +
    lines +
    path('M5 34 L40 56 L75 34 V65 C75 69 72 72 68 72 H12 C8 72 5 69 5 65 Z', PAPER) +
    path('M5 34 L40 56 L75 34 V65 C75 69 72 72 68 72 H12 C8 72 5 69 5 65 Z', edge) +
    path('M9 70 L32 51 M71 70 L48 51', edge)
  );
};

/** Placeholder for the scan code of the game's social media accounts. It can't be scanned. */
const scanCode: Skin = (width) => {
  const cells = 21;
  // A margin of 8 on each side is taken off before the rest is shared out: a width of 184 gives
  // cells of 8.
  const unit = (width - 16) / cells;
  const at = (place: number) => 8 + place * unit;
  const square = (x: number, y: number, size: number, color: string) =>
    box(at(x), at(y), size * unit, size * unit, 0, color);
  const eye = (x: number, y: number) =>
    square(x, y, 7, '#3b3a40') + square(x + 1, y + 1, 5, '#fff') + square(x + 2, y + 2, 3, '#3b3a40');
  let dots = '';
  for (let y = 0; y < cells; y++) {
    for (let x = 0; x < cells; x++) {
      // Keeps three corners free for the eyes, which are 7 cells wide, plus one white cell around
      // them. At the far sides that begins at 13, as those eyes start at 14.
      const isEye = (x < 8 && (y < 8 || y > 12)) || (x > 12 && y < 8);
      // A fixed rule in place of chance, so each run gives the same pattern. In the top row, x 9
      // gives 63, which 3 divides, and is dark; x 10 gives 70 and stays white.
      if (!isEye && (x * 7 + y * 13 + ((x * y) % 5)) % 3 === 0) dots += square(x, y, 1, '#3b3a40');
    }
  }
  return box(0, 0, width, width, 12, '#fff') + dots + eye(0, 0) + eye(14, 0) + eye(0, 14);
};

export const letterThings = {
  letter_sealed: sealed,
  letter_open: open,
  scan_code: scanCode,
} satisfies Partial<Record<ThingName, Skin>>;
