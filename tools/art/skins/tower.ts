import type { ThingName } from '#assets/standin/kit';
import { box, disc, fade, path } from '../svg';
import type { Skin, Skins } from './Skins';

interface Paints {
  readonly wall: string;
  readonly stone: string;
  readonly air: readonly [upper: string, lower: string];
  readonly beam: readonly [face: string, foot: string];
}

/** Rows of stones in a storey's wall. An even number, so storeys join. */
const STONE_ROWS = 6;
const WALL_WIDTH = 43;
const BEAM_HEIGHT = 27;

/** A storey with a wall at both sides and a beam as its floor. */
const room =
  ({ wall, stone, air, beam }: Paints): Skin =>
  (width, height) => {
    const step = height / STONE_ROWS;
    const stones = Array.from({ length: STONE_ROWS }, (_, i) => {
      const y = i * step + 1.5;
      const stoneBox = (x: number, size: number) => box(x, y, size, step - 3, 6, stone);
      const row = i % 2 ? [[2, 37]] : [[2, 27], [32, 10]]; // biome-ignore format: one course
      return row.map(([x, size]) => stoneBox(x, size) + stoneBox(width - x - size, size)).join('');
    });
    return [
      fade('a', air[0], air[1]),
      box(0, 0, width, height, 0, wall),
      stones.join(''),
      box(WALL_WIDTH, 0, width - 2 * WALL_WIDTH, height, 0, 'url(#a)'),
      box(WALL_WIDTH, 0, width - 2 * WALL_WIDTH, 12, 0, `fill="${wall}" fill-opacity="0.55"`),
      box(30, height - BEAM_HEIGHT, width - 60, BEAM_HEIGHT, 8, beam[1]),
      box(30, height - BEAM_HEIGHT, width - 60, BEAM_HEIGHT - 9, 8, beam[0]),
    ].join('');
  };

/** Storeys below, at and above the floor that the player fights for. */
export const rooms = {
  room_done: room({
    wall: '#cdb892',
    stone: '#efe2c8',
    air: ['#f5ead3', '#ecdcbc'],
    beam: ['#c99560', '#8f6238'],
  }),
  room_now: room({
    wall: '#cdb27c',
    stone: '#f8ecd2',
    air: ['#fdefb6', '#ffdc83'],
    beam: ['#d9a15e', '#a06a36'],
  }),
  room_next: room({
    wall: '#9ba6c9',
    stone: '#ccd4e8',
    air: ['#9aabd8', '#8395ca'],
    beam: ['#8f84b8', '#5f5888'],
  }),
} satisfies Skins;

/** Battlements between two flags. */
function roof(width: number, height: number): string {
  const [top, step] = [height - 66, (width - 62) / 6];
  const teeth = Array.from({ length: 7 }, (_, i) => box(i * step, top - 38, 62, 60, 12, '#f1e6cf'));
  const flag = (x: number, way: 1 | -1) =>
    box(x - 4, 26, 8, top - 20, 3, '#96663f') +
    path(`M${x + 4 * way} 28 L${x + 78 * way} 50 L${x + 4 * way} 72 Z`, '#ff9a86') +
    path(`M${x + 4 * way} 50 L${x + 78 * way} 50 L${x + 4 * way} 72 Z`, '#e3513f');
  return [
    flag(70, 1),
    flag(width - 70, -1),
    teeth.join(''),
    box(0, top, width, 66, 16, '#cdb892'),
    box(0, top, width, 48, 16, '#f1e6cf'),
    box(24, height - 12, width - 48, 12, 0, '#a8926a'),
  ].join('');
}

/** The door below the first floor, behind a rise of the meadow. */
function foot(width: number, height: number): string {
  const [left, size] = [(width - 560) / 2, 560];
  const course = height / 6;
  const stones = Array.from({ length: 6 }, (_, i) => {
    const from = left + (i % 2 ? -38 : 0);
    return Array.from({ length: 9 }, (_, j) => {
      const x = Math.max(left, from + j * 72) + 2;
      const end = Math.min(left + size, from + (j + 1) * 72) - 2;
      return end - x > 8 ? box(x, i * course + 2, end - x, course - 4, 7, '#efe2c8') : '';
    }).join('');
  });
  const door = (inset: number) => {
    const [x, y, w] = [width / 2 - 66 + inset, 20 + inset, 132 - 2 * inset];
    return `M${x} ${height} V${y + w / 2} a${w / 2} ${w / 2} 0 0 1 ${w} 0 V${height} Z`;
  };
  return [
    box(left, 0, size, height, 0, '#cdb892'),
    stones.join(''),
    path(door(0), '#8a5833'),
    path(door(14), '#c08547'),
    box(width / 2 - 2, 34, 4, height, 0, '#8a5833'),
    disc(width / 2 + 15, 122, 6, '#ffd94d'),
    path(`M0 ${height} V190 Q${width / 2} 168 ${width} 190 V${height} Z`, '#8dd274'),
    path(`M0 ${height} V206 Q${width / 2} 190 ${width} 206 V${height} Z`, '#7bc85f'),
  ].join('');
}

/** Clouds that hang into the picture from above. Copies join at both sides. */
function clouds(width: number, height: number): string {
  const puffs = [[0, 62], [90, 48], [180, 58], [275, 44], [365, 60], [460, 50], [555, 64], [650, 46], [740, 56], [835, 48], [925, 62]]; // biome-ignore format: places
  return [
    box(0, 0, width, height - 62, 0, '#fff'),
    ...[...puffs, [width, 62]].map(([x, r], i) => disc(x, height - 66 + (i % 3) * 3, r, '#fff')),
  ].join('');
}

export const towerThings = {
  tower_roof: roof,
  tower_foot: foot,
  cloud_bank: clouds,
} satisfies Partial<Record<ThingName, Skin>>;
