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

const drawing = ([width, height]: readonly [number, number], body: string): Drawing => ({
  width,
  height,
  body,
});

export const scenes: Readonly<Record<SceneName, () => Drawing>> = {
  meadow: () => drawing(landSize, landscape(moods.meadow)),
  lakeside: () => drawing(landSize, shore(shores.lakeside)),
  autumn: () => drawing(landSize, landscape(moods.autumn)),
  snow: () => drawing(landSize, landscape(moods.snow)),
  beach: () => drawing(landSize, shore(shores.beach)),
  night: () => drawing(landSize, landscape(moods.night)),
  canyon: () => drawing(landSize, landscape(moods.canyon)),
  sea: () => drawing(landSize, sea()),
  lake: () => drawing(landSize, lake()),
  hall: () => drawing(landSize, hall()),
  depths: () => drawing(landSize, depths()),
  heights: () => drawing(landSize, heights()),
  ring: () => drawing(landSize, ring()),
  village: () => drawing(landSize, village()),
  war: () => drawing(landSize, water()),
  pond: () => drawing(landSize, pond(ponds.pond)),
  maple: () => drawing(landSize, pond(ponds.maple)),
  bay: () => drawing(landSize, pond(ponds.bay)),
  reef: () => drawing(landSize, pond(ponds.reef)),
  ice: () => drawing(landSize, pond(ponds.ice)),
  stars: () => drawing(landSize, pond(ponds.stars)),
  clouds: () => drawing(landSize, pond(ponds.clouds)),
  garden: () => drawing(landSize, garden()),
  dusk: () => drawing(landSize, dusk()),
  login: () => drawing(loginSize, journey()),
  logo: () => drawing(logoSize, logo()),
};
