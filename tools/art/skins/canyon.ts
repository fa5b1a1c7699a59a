/*
 * Draws a stone tower as one SVG string, from the back to the front. `gate` sets the walls and
 * hands their area to `stones`, which fills it with a clipped brick pattern; shading, battlements,
 * window and door follow on top. Moving an entry in the list changes what covers what.
 */
import type { ThingName } from '#assets/standin/kit';
import { box, disc, fade, path } from '../svg';
import type { Skin } from './Skins';

const [WALL, STONE, SHADE] = ['#9fb0cf', '#b9c7e0', '#7f90b4'];

/** Rows of stones. Every second row is shifted by half a stone. */
function stones(left: number, top: number, width: number, rows: number): string {
  const [stoneHeight, stoneWidth] = [46, 74];
  return Array.from({ length: rows }, (_, row) => {
    const from = left - (row % 2 ? stoneWidth / 2 : 0);
    // One stone more than the width needs, because shifted rows begin half a stone early.
    return Array.from({ length: Math.ceil(width / stoneWidth) + 1 }, (_, i) => {
      // Cuts stones to 6 inside the walls. With left 40 and width 260, the first stone of a
      // shifted row would span 6 to 74 and is cut to 46 to 74.
      const x = Math.max(left + 6, from + i * stoneWidth + 3);
      const end = Math.min(left + width - 6, from + (i + 1) * stoneWidth - 3);
      // Slivers of 12 or less are dropped, as are stones wholly past the wall, whose width comes
      // out negative.
      return end - x > 12 ? box(x, top + row * stoneHeight + 3, end - x, stoneHeight - 6, 9, STONE) : '';
    }).join('');
  }).join('');
}

/** A watch tower with a flag, a window and a door. */
const gate: Skin = (width, height) => {
  const [left, right] = [40, width - 40];
  const top = 150;
  // These places are fixed: the last tooth ends at 326, so the row is centred at width 340.
  const teeth = Array.from({ length: 4 }, (_, i) => box(14 + i * 82, 88, 66, 60, 12, STONE)).join('');
  // A larger inset gives a smaller door inside the first, which leaves a frame. Inset 14 makes it
  // 96 wide, with an arch of radius 48.
  const door = (inset: number) => {
    const [x, w] = [width / 2 - 62 + inset, 124 - 2 * inset];
    return `M${x} ${height} V${height - 110 + inset} a${w / 2} ${w / 2} 0 0 1 ${w} 0 V${height} Z`;
  };
  return [
    fade('a', '#5fc3b4', '#2c8c84'),
    box(width / 2 - 5, 4, 10, 110, 4, '#96663f'),
    path(`M${width / 2 + 5} 8 L${width / 2 + 116} 34 L${width / 2 + 5} 62 Z`, 'url(#a)'),
    box(left, top, right - left, height - top, 14, WALL),
    stones(left, top + 36, right - left, 6),
    box(right - 34, top, 34, height - top, 0, `fill="${SHADE}" fill-opacity="0.35"`),
    teeth,
    box(6, 130, width - 12, 52, 14, WALL),
    box(6, 130, width - 12, 36, 14, STONE),
    box(left, 182, right - left, 10, 0, `fill="${SHADE}" fill-opacity="0.6"`),
    disc(width / 2, 252, 34, SHADE),
    disc(width / 2, 252, 25, '#4b3d52'),
    path(door(0), SHADE),
    path(door(14), '#5a4030'),
    box(width / 2 - 3, height - 150, 6, 150, 0, '#3f2c20'),
    disc(width / 2 + 16, height - 56, 6, '#ffd94d'),
  ].join('');
};

export const canyonThings = {
  canyon_gate: gate,
} satisfies Partial<Record<ThingName, Skin>>;
