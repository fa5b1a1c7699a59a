/*
 * Draws the stepping stones and garden beds of the maze board. Two makers take colours and return
 * skins that follow the given size. What lies in a bed is a finished string with fixed
 * coordinates, painted last, and it doesn't grow with the bed.
 */
import { icon } from '../icons';
import { box, fade } from '../svg';
import type { Pair } from './colors';
import type { Skin, Skins } from './Skins';

/** A stepping stone, with a dark lower edge and a highlight along the upper edge. */
const tile =
  ([light, deep]: Pair, lip: string): Skin =>
  (width, height) =>
    fade('a', light, deep) +
    box(0, 6, width, height - 6, 20, lip) +
    box(0, 0, width, height - 6, 20, 'url(#a)') +
    box(16, 2, width - 32, 4, 2, 'fill="#fff" fill-opacity="0.75"');

/** A bed in the garden, seen from above. */
const bed =
  (rim: string, lip: string, ground: Pair, inside: string): Skin =>
  (width, height) =>
    fade('a', ...ground) +
    box(0, 8, width, height - 8, 18, lip) +
    box(0, 0, width, height - 8, 18, rim) +
    box(10, 10, width - 20, height - 28, 12, 'url(#a)') +
    inside;

/**
 * The furrows run from 22 to 82, so they are centred only in a bed 104 wide.
 */
const furrows = [30, 48, 66]
  .map((y) => box(22, y, 60, 5, 2.5, 'fill="#b98a5d" fill-opacity="0.55"'))
  .join('');

export const mazeTiles = {
  tile_sand: tile(['#f7e8cd', '#ecd6b0'], '#cfa874'),
  tile_go: tile(['#d3f3a4', '#abdf74'], '#5f9f33'),
  tile_here: tile(['#fff0a6', '#ffd45e'], '#e09a1c'),
  bed: bed('#a8774a', '#7c5230', ['#86592f', '#936437'], furrows),
  bed_lit: bed('#9be564', '#5da033', ['#d3f8a6', '#c2ef8d'], icon('tulip', 19, 14, 66)),
} satisfies Skins;
