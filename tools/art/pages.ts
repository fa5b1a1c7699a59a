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
  /** Flat drawings get along with few colours, gradients don't, and wide soft pictures may lose a little. */
  readonly press: 'flat' | 'exact' | 'soft';
  readonly drawings: () => Readonly<Record<string, Drawing>>;
}

/** Sizes in design units. A figure is drawn so large that it stays crisp in a hero's panel. */
const ICON = 80;
const FIGURE = 200;
const ICONS_A_PAGE = 40;

/** Those who look at the player, or to the right already. All others look to the left in the icon set. */
const straight = new Set<IconName>(['turtle', 'goblin', 'wind-face']);

/** All that the login shows, and most panels. The rest of the kit waits for the screens that want it. */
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
  'shadow',
];
const lights: readonly KitName[] = ['rays', 'glow', 'glow_gold', 'ring'];

function collect<N extends string>(kind: string, names: readonly N[], draw: (name: N) => Drawing) {
  return () => Object.fromEntries(names.map((name) => [`${kind}/${name}`, draw(name)]));
}

const square = (name: IconName, size: number, mirrored = false): Drawing => ({
  width: size,
  height: size,
  body: icon(name, 0, 0, size, mirrored),
});

function kitPages(): Page[] {
  const rest = (Object.keys(kitSizes) as KitName[]).filter(
    (name) => !firstKit.includes(name) && !lights.includes(name),
  );
  return [
    { name: 'kit', resolution: 2, press: 'exact', drawings: collect('kit', firstKit, skinDrawing) },
    { name: 'kit-more', resolution: 2, press: 'exact', drawings: collect('kit', rest, skinDrawing) },
    { name: 'light', resolution: 0.5, press: 'soft', drawings: collect('kit', lights, skinDrawing) },
  ];
}

function iconPages(): Page[] {
  const drawn = new Set<IconName>();
  return (Object.keys(iconFamilies) as Family[]).flatMap((family) => {
    const names = iconFamilies[family].filter((name) => !drawn.has(name) && drawn.add(name));
    return Array.from({ length: Math.ceil(names.length / ICONS_A_PAGE) }, (_, i): Page => {
      const some = names.slice(i * ICONS_A_PAGE, (i + 1) * ICONS_A_PAGE);
      const drawings = collect('icon', some, (name) => square(name, ICON));
      return { name: family, resolution: 2, press: 'flat', drawings };
    });
  });
}

/** One figure a file: a battle needs a few of very many. All look to the right, and the game turns enemies round. */
function figurePages(): Page[] {
  const names = new Set<IconName>([...iconFamilies.heroes, ...iconFamilies.creeps, 'lion']);
  return [...names].map((name) => {
    const drawings = collect('figure', [name], () => square(name, FIGURE, !straight.has(name)));
    return { name, resolution: 1.6, press: 'flat', drawings };
  });
}

function scenePage(name: SceneName): Page {
  const resolution = name === 'logo' ? 2 : name === 'login' ? 1 : 1.5;
  return { name, resolution, press: 'soft', drawings: collect('scene', [name], (scene) => scenes[scene]()) };
}

/** Every page there is. What is shown together lies together, so that a screen loads few of them. */
export function allPages(): Page[] {
  const things = collect('thing', Object.keys(thingSizes) as ThingName[], thingDrawing);
  return [
    ...kitPages(),
    { name: 'things', resolution: 2, press: 'exact', drawings: things },
    ...iconPages(),
    ...figurePages(),
    ...sceneNames.map(scenePage),
  ];
}
