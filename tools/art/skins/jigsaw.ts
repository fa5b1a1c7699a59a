import type { ThingName } from '#assets/standin/kit';
import { landscape, moods } from '../scenes/landscape';
import { box } from '../svg';
import type { Skin } from './Skins';

const PIECES_ACROSS = 4;
/** Upper left corner and side of the part of the meadow that the jigsaw shows. */
const [LEFT, TOP, SIDE] = [330, 250, 820];

type Piece = Extract<ThingName, `piece_${number}`>;

const piece =
  (place: number): Skin =>
  (width, height) => {
    const part = SIDE / PIECES_ACROSS;
    const [x, y] = [LEFT + (place % PIECES_ACROSS) * part, TOP + Math.floor(place / PIECES_ACROSS) * part];
    return [
      `<clipPath id="p">${box(0, 0, width, height, 12, '#000')}</clipPath><g clip-path="url(#p)">`,
      `<g transform="scale(${width / part}) translate(${-x} ${-y})">${landscape(moods.meadow)}</g></g>`,
    ].join('');
  };

/** The pieces of the jigsaw. */
export const jigsawThings = Object.fromEntries(
  Array.from({ length: PIECES_ACROSS * PIECES_ACROSS }, (_, i) => [`piece_${i + 1}`, piece(i)]),
) as Record<Piece, Skin>;
