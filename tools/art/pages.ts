import { type Family, type IconName, iconFamilies } from '#assets/standin/icons';
import { type KitName, kitSizes, type ThingName, thingSizes } from '#assets/standin/kit';
import { type SceneName, sceneNames } from '#assets/standin/scenes';
import type { Drawing } from './Drawing';
import { icon } from './icons';
import { scenes } from './scenes';
import { skinDrawing, thingDrawing } from './skins';

/** Drawings that lie in one file and load together. */
export interface Page {
  readonly name: string;
  /** Pixels to a design unit. A phone of 1080 pixels shows 1.5. */
  readonly resolution: number;
  /** A palette for the whole page, or a little loss for what is wide and soft. */
  readonly press: 'palette' | 'soft';
  readonly drawings: () => Readonly<Record<string, Drawing>>;
}

/** Pages of squares that differ in nothing but what they show. */
export interface SquareSet {
  readonly kind: string;
  readonly side: number;
  readonly columns: number;
  readonly pages: readonly Page[];
}

/** Sizes in design units. A figure is drawn so large that it stays crisp in a hero's panel. */
const ICON = 80;
const FIGURE = 200;
const ICON_COLUMNS = 6;

/** Those who look at the player, or to the right already. All others look to the left in the icon set. */
const straight = new Set<IconName>(['goblin', 'wind-face']);

/** What hangs on a line or swims in a tank, besides those who fight. */
const caught: readonly IconName[] = [
  ...iconFamilies.kinds,
  ...['fish', 'tropical-fish', 'dolphin', 'spouting-whale', 'oyster', 'spiral-shell', 'wood', 'hiking-boot', 'canned-food', 'ring-buoy', 'basket', 'diving-mask', 'ring', 'old-key', 'crown'] as const, // biome-ignore format: a list
];

/** All that the login shows, and most panels. */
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
 * The rest, by what is shown together. A name goes to the first that wants it. Few gradients lie together, for they
 * share the colours of their page's palette.
 */
const kitGroups: readonly (readonly [name: string, wants: RegExp])[] = [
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
  // All else that a newcomer sees before he opens anything
  ['kit-home', /^(card_light|card_dark|bar_gold|dot|arrow_right|tick|lock)$/],
  ['kit-more', /./],
];
/** Light and shadow have no edges, and skies and small landscapes hardly any: their resolution. */
const softGroups: Readonly<Record<string, number | undefined>> = {
  light: 0.5,
  shadow: 0.5,
  skies: 1,
  isles: 1.5,
};
const thingGroups: readonly (readonly [name: string, wants: RegExp])[] = [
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
  return groups.map(([name, wants], i): Page => {
    const mine = names.filter(
      (it) => wants.test(it) && !groups.slice(0, i).some((other) => other[1].test(it)),
    );
    const resolution = softGroups[name];
    return {
      name,
      resolution: resolution ?? 2,
      press: resolution ? 'soft' : 'palette',
      drawings: collect(kind, mine, draw),
    };
  });
}

function scenePage(name: SceneName): Page {
  // Their many pixels fill the memory of small phones, and behind all else nobody looks for sharp edges.
  const resolution = name === 'logo' ? 2 : 1;
  const press = name === 'logo' ? 'palette' : 'soft';
  return { name, resolution, press, drawings: collect('scene', [name], (scene) => scenes[scene]()) };
}

/** Every page with pictures of many sizes. What is shown together lies together, so that a screen loads few of them. */
export function mixedPages(): Page[] {
  const rest = (Object.keys(kitSizes) as KitName[]).filter((name) => !firstKit.includes(name));
  const things = Object.keys(thingSizes) as ThingName[];
  return [
    { name: 'kit', resolution: 2, press: 'palette', drawings: collect('kit', firstKit, skinDrawing) },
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
    // Of the many heroes a screen shows a few, mostly of the first.
    const each = ICON_COLUMNS * (family === 'heroes' || family === 'creeps' ? 4 : 7);
    return Array.from({ length: Math.ceil(names.length / each) }, (_, i): Page => {
      const some = names.slice(i * each, (i + 1) * each);
      const drawings = collect('icon', some, (name) => square(name, ICON));
      return { name: family, resolution: 2, press: 'palette', drawings };
    });
  });
  return { kind: 'icon', side: ICON, columns: ICON_COLUMNS, pages };
}

/** One figure a file: a battle needs a few of very many. All look to the right, and the game turns enemies round. */
function figures(): SquareSet {
  const names = new Set<IconName>([...iconFamilies.heroes, ...iconFamilies.creeps, 'lion', ...caught]);
  const pages = [...names].map((name): Page => {
    const drawings = collect('figure', [name], () => ({
      ...square(name, FIGURE, !straight.has(name)),
      isStanding: true,
    }));
    return { name, resolution: 1.6, press: 'palette', drawings };
  });
  return { kind: 'figure', side: FIGURE, columns: 1, pages };
}

export const squareSets = (): SquareSet[] => [icons(), figures()];
