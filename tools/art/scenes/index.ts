/*
 * Turns a scene's name into a drawing with a width, a height and an SVG body. Two tables with
 * scene names as keys feed it: one holds the sizes that differ from a land's, the other the
 * functions that draw. `scenePage` passes the name on through `collect`, so a body is built when
 * its page is baked.
 */
import type { SceneName } from '#assets/standin/scenes';
import type { Drawing } from '../Drawing';
import { dusk } from './dusk';
import { garden } from './garden';
import { landSize, landscape, moods } from './landscape';
import { logo, logoSize } from './logo';
import { depths, hall, heights, journey, lake, loginSize, sea } from './places';
import { pond, ponds } from './ponds';
import { ring } from './ring';
import { shore, shores } from './shores';
import { village } from './village';
import { water } from './water';

/** Sizes of the scenes that aren't as large as a land. */
const sizes: Partial<Record<SceneName, readonly [width: number, height: number]>> = {
  login: loginSize,
  logo: logoSize,
};

/**
 * Functions, not strings, so asking for one scene doesn't build the others. A key may differ from
 * its function's name: `war` runs `water`.
 */
const scenes: Readonly<Record<SceneName, () => string>> = {
  meadow: () => landscape(moods.meadow),
  lakeside: () => shore(shores.lakeside),
  autumn: () => landscape(moods.autumn),
  snow: () => landscape(moods.snow),
  beach: () => shore(shores.beach),
  night: () => landscape(moods.night),
  canyon: () => landscape(moods.canyon),
  sea,
  lake,
  hall,
  depths,
  heights,
  ring,
  village,
  war: water,
  pond: () => pond(ponds.pond),
  maple: () => pond(ponds.maple),
  bay: () => pond(ponds.bay),
  reef: () => pond(ponds.reef),
  ice: () => pond(ponds.ice),
  stars: () => pond(ponds.stars),
  clouds: () => pond(ponds.clouds),
  garden,
  dusk,
  login: journey,
  logo,
};

/**
 * A name without its own size, such as `dusk`, gets 1280 by 1600.
 */
export function sceneDrawing(name: SceneName): Drawing {
  const [width, height] = sizes[name] ?? landSize;
  return { width, height, body: scenes[name]() };
}
