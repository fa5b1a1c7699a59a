import type { ThingName } from '#assets/standin/kit';
import { box, disc, line, path } from '../svg';
import type { Skin } from './Skins';

const [PAPER, SHADE, EDGE] = ['#fffaf0', '#f1dfc0', '#c99f6c'];
const edge = line(EDGE, 2.5);
const seal = disc(40, 44, 10, '#d8453a') + disc(40, 44, 6.5, '#f2695c') + disc(38, 42, 2, '#ffb3a6');

/** Nobody has read it. */
const sealed: Skin = () =>
  box(5, 16, 70, 50, 7, PAPER) +
  path('M8 64 L32 42 M72 64 L48 42', edge) +
  path('M7 19 L40 46 L73 19 C72 17 70 16 68 16 H12 C10 16 8 17 7 19 Z', SHADE) +
  path('M7 19 L40 46 L73 19', edge) +
  box(5, 16, 70, 50, 7, edge) +
  seal;

/** With its sheet looking out. */
const open: Skin = () => {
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

export const letterThings = {
  letter_sealed: sealed,
  letter_open: open,
} satisfies Partial<Record<ThingName, Skin>>;
