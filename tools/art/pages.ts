import { type Family, type IconName, iconFamilies } from '#assets/standin/icons';
import { type KitName, kitSizes, type ThingName, thingSizes } from '#assets/standin/kit';
import { type SceneName, sceneNames } from '#assets/standin/scenes';
import type { Drawing } from './Drawing';
import { icon } from './icons';
import { sceneDrawing } from './scenes';
import { skinDrawing, thingDrawing } from './skins';

/** Drawings that lie in one file and load together. */
export interface Page {
  readonly name: string;
  /** Pixels per design unit. A phone that is 1080 pixels wide shows 1.5. */
  readonly resolution: number;
  /** One palette for the whole page, or lossy compression for large soft pictures. */
  readonly compression: 'palette' | 'soft';
  readonly drawings: () => Readonly<Record<string, Drawing>>;
}

/** Pages of square pictures of one size. */
export interface SquareSet {
  readonly kind: string;
  readonly side: number;
  readonly columns: number;
  readonly pages: readonly Page[];
}

/** Sides in design units. Figures are large enough to stay crisp on a hero's panel. */
const ICON_SIDE = 80;
const FIGURE_SIDE = 200;
const ICON_COLUMNS = 6;

/** Icons that look to the front or to the right. All others look to the left, so they are mirrored. */
const unmirrored = new Set<IconName>(['goblin', 'wind-face']);

/** Figures that are caught, which hang on a line or swim in a tank. */
const caught: readonly IconName[] = [
  ...iconFamilies.kinds,
  ...['fish', 'tropical-fish', 'dolphin', 'spouting-whale', 'oyster', 'spiral-shell', 'wood', 'hiking-boot', 'canned-food', 'ring-buoy', 'basket', 'diving-mask', 'ring', 'old-key', 'crown'] as const, // biome-ignore format: a list
];

/** Pictures of the login and of most panels. */
const firstKit: readonly KitName[] = [
  'veil',
  'panel',
  'card',
  'ribbon',
  'pill',
  'toast',
  'input',
  'btn_gold',
  'btn_blue',
  'close',
  'bar_back',
  'bar_green',
  'check_on',
  'check_off',
];

/**
 * Pages of the other pictures, by what is shown together. A name goes to the first pattern that matches it. Gradients
 * are spread over several pages, as the pictures of a page share one palette.
 */
const kitGroups: readonly (readonly [name: string, pattern: RegExp])[] = [
  ['light', /^(rays|glow|ring)/],
  ['shadow', /^shadow/],
  ['fight', /^fight/],
  ['cells', /^cell_[0-4]/],
  ['cells-high', /^cell_[5-8]/],
  ['tags', /^tag/],
  ['buttons', /^btn_[a-z]+$/],
  ['buttons-small', /^btn/],
  ['tabs', /^(tab|round|entry|menu|plus)/],
  ['snow', /^tile_snow/],
  ['tiles', /^(tile|bed)/],
  ['rooms', /^room/],
  ['skies', /^title/],
  ['festive', /^(bunting|packet|card_violet)/],
  ['playing-cards', /^card_(back|front)/],
  // Other pictures that a newcomer sees before opening any screen
  ['kit-home', /^(card_light|card_dark|bar_gold|dot|arrow_right|tick|lock)$/],
  ['kit-more', /./],
];
/** Resolutions of pages with soft pictures, which have few sharp edges or none. */
const softGroups: Readonly<Record<string, number | undefined>> = {
  light: 0.5,
  shadow: 0.5,
  skies: 1,
  isles: 1.5,
};
const thingGroups: readonly (readonly [name: string, pattern: RegExp])[] = [
  ['badges', /^(badge|die)/],
  ['heights', /^(tower_(roof|foot)|cloud)/],
  ['crystals', /^(crystal|tower)/],
  ['canyon', /^canyon/],
  ['maze', /^(maze|mine|door)/],
  ['cans', /^can_/],
  ['works', /^(work|pet)_/],
  ['fishing', /^(angler|raft|rod_.*|line|float|fish_shade|wave|splash|bait_tin)$/],
  ['isles', /^isle_/],
  ['boards', /^(place_|race_)/],
  ['blocks', /^block_/],
  ['jars', /^jar_/],
  ['lanterns', /^lantern_/],
  ['snowmen', /^snowman_/],
  ['contests', /^(airship_|table$)/],
  ['war', /^war_/],
  ['guild', /^guild_/],
  ['leagues', /^league_/],
  ['puzzle', /^piece_/],
  ['things', /./],
];

function collect<N extends string>(kind: string, names: readonly N[], draw: (name: N) => Drawing) {
  return () => Object.fromEntries(names.map((name) => [`${kind}/${name}`, draw(name)]));
}

function grouped<N extends string>(
  kind: string,
  names: readonly N[],
  groups: typeof kitGroups,
  draw: (name: N) => Drawing,
) {
  return groups.map(([name, pattern], i): Page => {
    const ownNames = names.filter(
      (candidate) => pattern.test(candidate) && !groups.slice(0, i).some((other) => other[1].test(candidate)),
    );
    const resolution = softGroups[name];
    return {
      name,
      resolution: resolution ?? 2,
      compression: resolution ? 'soft' : 'palette',
      drawings: collect(kind, ownNames, draw),
    };
  });
}

function scenePage(name: SceneName): Page {
  // A low resolution saves the memory of small phones, and backgrounds needn't be sharp.
  const resolution = name === 'logo' ? 2 : 1;
  const compression = name === 'logo' ? 'palette' : 'soft';
  return { name, resolution, compression, drawings: collect('scene', [name], sceneDrawing) };
}

/**
 * All pages with pictures of various sizes. Pictures that are shown together share a page, so a screen loads few pages.
 */
export function mixedPages(): Page[] {
  const rest = (Object.keys(kitSizes) as KitName[]).filter((name) => !firstKit.includes(name));
  const things = Object.keys(thingSizes) as ThingName[];
  return [
    { name: 'kit', resolution: 2, compression: 'palette', drawings: collect('kit', firstKit, skinDrawing) },
    ...grouped('kit', rest, kitGroups, skinDrawing),
    ...grouped('thing', things, thingGroups, thingDrawing),
    ...sceneNames.map(scenePage),
  ];
}

const square = (name: IconName, size: number, mirrored = false): Drawing => ({
  width: size,
  height: size,
  body: icon(name, 0, 0, size, mirrored),
});

function icons(): SquareSet {
  const drawn = new Set<IconName>();
  const pages = (Object.keys(iconFamilies) as Family[]).flatMap((family) => {
    const names = iconFamilies[family].filter((name) => !drawn.has(name) && drawn.add(name));
    // A screen shows few of the many heroes, mostly the first ones, so their pages are smaller.
    const perPage = ICON_COLUMNS * (family === 'heroes' || family === 'creeps' ? 4 : 7);
    return Array.from({ length: Math.ceil(names.length / perPage) }, (_, i): Page => {
      const pageNames = names.slice(i * perPage, (i + 1) * perPage);
      const drawings = collect('icon', pageNames, (name) => square(name, ICON_SIDE));
      return { name: family, resolution: 2, compression: 'palette', drawings };
    });
  });
  return { kind: 'icon', side: ICON_SIDE, columns: ICON_COLUMNS, pages };
}

/** One figure per file, as a battle needs few of them. All look to the right, and the game mirrors enemies. */
function figures(): SquareSet {
  const names = new Set<IconName>([...iconFamilies.heroes, ...iconFamilies.creeps, 'lion', ...caught]);
  const pages = [...names].map((name): Page => {
    const drawings = collect('figure', [name], () => ({
      ...square(name, FIGURE_SIDE, !unmirrored.has(name)),
      isStanding: true,
    }));
    return { name, resolution: 1.6, compression: 'palette', drawings };
  });
  return { kind: 'figure', side: FIGURE_SIDE, columns: 1, pages };
}

export const squareSets = (): SquareSet[] => [icons(), figures()];
