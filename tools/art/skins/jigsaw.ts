import type { ThingName } from '#assets/standin/kit';
import { landscape, moods } from '../scenes/landscape';
import { box } from '../svg';
import type { Skin } from './Skins';

const ACROSS = 4;
/** The part of the meadow that is put together: where it begins, and one side. */
const [LEFT, TOP, SIDE] = [330, 250, 820];

type Piece = Extract<ThingName, `piece_${number}`>;

const piece =
  (place: number): Skin =>
  (width, height) => {
    const part = SIDE / ACROSS;
    const [x, y] = [LEFT + (place % ACROSS) * part, TOP + Math.floor(place / ACROSS) * part];
    return [
      `<clipPath id="p">${box(0, 0, width, height, 12, '#000')}</clipPath><g clip-path="url(#p)">`,
      `<g transform="scale(${width / part}) translate(${-x} ${-y})">${landscape(moods.meadow)}</g></g>`,
    ].join('');
  };

/** A picture in pieces. */
export const jigsawThings = Object.fromEntries(
  Array.from({ length: ACROSS * ACROSS }, (_, i) => [`piece_${i + 1}`, piece(i)]),
) as Record<Piece, Skin>;
