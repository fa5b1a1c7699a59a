/*
 * A small card about one fish: its picture on a coloured ground, name and type beside it, and two
 * descriptions below.
 */
import { card, look, panel, picture, text } from '../../component';

/**
 * Content is 520 wide, 30 inside the panel on either side. Subtracting this turns a distance from
 * the left edge into an x: the picture spans 22 to 146, and text starts at 168.
 */
const HALF_WIDTH = 260;

/** A small panel with the angler's notes about a fish. */
export default panel('fishSimpleDescView', { size: [580, 400] }, [
  picture('img_color', '', { x: 84 - HALF_WIDTH, y: 104, size: [124, 124] }),
  picture('img_icon', '', { x: 84 - HALF_WIDTH, y: 105, size: [88, 88] }),
  text('title_lb', '', { align: 'left', x: 168 - HALF_WIDTH, y: 126, size: [330, 46], fontSize: 34 }),
  text('lb_type', '', { align: 'left', x: 168 - HALF_WIDTH, y: 82, size: [330, 34], color: look.quiet }),
  card('notes', { y: -46, size: [2 * HALF_WIDTH, 104] }, [
    text('lb_desc_1', '', {
      left: 20,
      size: [2 * HALF_WIDTH - 40, 84],
      fontSize: 24,
      lineHeight: 38,
      align: 'left',
    }),
  ]),
  text('lb_desc_2', '', { y: -146, size: [2 * HALF_WIDTH, 64], fontSize: 24 }),
]);
