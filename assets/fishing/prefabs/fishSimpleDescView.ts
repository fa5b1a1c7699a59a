import { card, look, panel, picture, text } from '../../component';

const HALF = 260;
const left = { anchor: [0, 0.5], align: 'left' } as const;

/** A small page of the angler's own notes. */
export default panel('fishSimpleDescView', { size: [580, 400] }, [
  picture('img_color', '', { x: 84 - HALF, y: 104, size: [124, 124] }),
  picture('img_icon', '', { x: 84 - HALF, y: 105, size: [88, 88] }),
  text('title_lb', '', { ...left, x: 168 - HALF, y: 126, size: [330, 46], fontSize: 34 }),
  text('lb_type', '', { ...left, x: 168 - HALF, y: 82, size: [330, 34], color: look.quiet }),
  card('notes', { y: -46, size: [2 * HALF, 104] }, [
    text('lb_desc_1', '', { size: [2 * HALF - 40, 84], fontSize: 24, lineHeight: 38, align: 'left' }),
  ]),
  text('lb_desc_2', '', { y: -146, size: [2 * HALF, 64], fontSize: 24 }),
]);
