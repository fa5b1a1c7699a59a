/*
 * Finds the skin for a name, calls it with the size that the kit lists for that name, and returns
 * size and body together as a `Drawing`. Kit pictures and things come from separate tables, and
 * only kit pictures can carry borders.
 */
import { type KitName, kitSizes, type ThingName, thingSizes } from '#assets/standin/kit';
import type { Borders, Drawing } from '../Drawing';
import { boards } from './boards';
import { buttons } from './buttons';
import { events } from './events';
import { fight } from './fight';
import { trunks } from './games';
import { light } from './light';
import { marks } from './marks';
import { tiles } from './maze';
import { mazeTiles } from './maze_board';
import type { Skin } from './Skins';
import { snowTiles } from './snow';
import { surfaces } from './surfaces';
import { things } from './things';
import { rooms } from './tower';

/**
 * The type demands a skin for every `KitName`, so a missing one fails to compile. If two of the
 * spread objects shared a key, the later one would win without an error.
 */
const skins: Readonly<Record<KitName, Skin>> = {
  ...surfaces,
  ...buttons,
  ...marks,
  ...light,
  ...fight,
  ...tiles,
  ...mazeTiles,
  ...rooms,
  ...events,
  ...boards,
  ...trunks,
  ...snowTiles,
};

export function skinDrawing(name: KitName): Drawing {
  const [width, height, ...sides]: readonly number[] = kitSizes[name];
  // One number after the size serves all four sides; two stand for left and right, then top and
  // bottom. So 20, 10 becomes 20, 10, 20, 10.
  const [left, top = left, right = left, bottom = top] = sides;
  // Without side numbers all four values are undefined, hence the test on the length.
  const borders: Borders | undefined = sides.length ? [left, top, right, bottom] : undefined;
  return { width, height, borders, body: skins[name](width, height) };
}

export function thingDrawing(name: ThingName): Drawing {
  const [width, height] = thingSizes[name];
  return { width, height, body: things[name](width, height) };
}
