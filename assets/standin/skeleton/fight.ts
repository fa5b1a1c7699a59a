import type { SkeletonData } from '@esotericsoftware/spine-pixi-v8';
import type { Frame } from '../rules';
import { fadeOften as fade, type Moment, move, spin, stretch, turn } from './keys';
import { type Limb, type Motion, makeSkeleton } from './makeSkeleton';
import type { Painter } from './staged';

/** An element of magic: the picture that flies, and the colour of its light. */
interface Element {
  readonly thing: Frame;
  readonly color: string;
}

const elements = {
  fire: { thing: 'icon/fire', color: 'ff9a4a' },
  water: { thing: 'icon/droplet', color: '7fd4ff' },
  snow: { thing: 'icon/snowflake', color: 'b8ecff' },
  wind: { thing: 'icon/leaf-fluttering-in-wind', color: '7ce59a' },
  soil: { thing: 'icon/rock', color: 'e3b878' },
  thunder: { thing: 'icon/high-voltage', color: 'ffe86b' },
  none: { thing: 'kit/fight_star', color: 'e3b5ff' },
} as const satisfies Record<string, Element>;

const GREEN = 'a6f26a';
const GOLD = 'ffe14d';
const DUST = 'fff3dc';
/** Height of a circle on the ground relative to its width, as it is seen from an angle. */
const GROUND_RATIO = 0.36;

/** One moving picture of an effect. `bone` and `slot` are its timelines. */
interface Part {
  readonly picture: Frame;
  readonly size?: readonly [width: number, height: number];
  readonly at?: readonly [x: number, y: number];
  readonly color?: string;
  readonly bone?: object;
  readonly slot?: object;
}

type Recipe = (element: Element) => readonly Part[];

/** Appears, peaks and fades. */
const flash = (start: number, peak: number, end: number) =>
  fade([0, 0], [start, start ? 0 : 1], [peak, 1], [end, 0]);

/** A ring that spreads on the ground. */
const groundRing = (color: string, at: readonly [number, number], begin: number, size = 150): Part => ({
  picture: 'kit/fight_ring',
  size: [size, size],
  at,
  color,
  bone: stretch(
    [0, 0.3, 0.3 * GROUND_RATIO],
    [begin + 0.01, 0.3, 0.3 * GROUND_RATIO],
    [begin + 0.34, 1, GROUND_RATIO],
    [begin + 0.5, 1.12, 1.12 * GROUND_RATIO],
  ),
  slot: fade([0, 0], [begin, 0], [begin + 0.05, 1], [begin + 0.3, 0.8], [begin + 0.5, 0]),
});

/** Small things that fly apart and fade. */
function scatter(
  picture: Frame,
  size: number,
  color: string | undefined,
  directions: readonly (readonly [x: number, y: number])[],
  {
    at = [0, 0],
    seconds = 0.38,
    begin = 0,
  }: { at?: readonly [number, number]; seconds?: number; begin?: number } = {},
): Part[] {
  return directions.map(([x, y]) => ({
    picture,
    size: [size, size],
    at,
    color,
    bone: {
      ...move([0, 0, 0], [begin + 0.01, 0, 0], [begin + seconds, x, y]),
      ...stretch([0, 0.6, 0.6], [begin + seconds * 0.3, 1, 1], [begin + seconds, 0.4, 0.4]),
    },
    slot: fade([0, 0], [begin, 0], [begin + 0.03, 1], [begin + seconds * 0.6, 0.9], [begin + seconds, 0]),
  }));
}

/** A thing that falls from the sky, turning, and vanishes where it lands. */
const falling = (
  thing: Frame,
  size: number,
  at: readonly [number, number],
  begin: number,
  seconds: number,
  from: readonly [number, number],
): Part => ({
  picture: thing,
  size: [size, size],
  at,
  bone: {
    ...move([0, ...from], [begin + 0.01, ...from], [begin + seconds, 0, 0]),
    ...turn([0, 0], [begin + seconds, from[0] > 0 ? -150 : 150]),
  },
  slot: fade([0, 0], [begin, 0], [begin + 0.05, 1], [begin + seconds - 0.02, 1], [begin + seconds + 0.1, 0]),
});

/** Sizes of a storm's pieces, and where they land, from the centre of the side that it strikes. */
const drops: readonly (readonly [x: number, y: number, size: number])[] = [
  [-110, 60, 64],
  [10, 96, 52],
  [90, 24, 76],
  [-60, -30, 80],
  [40, -84, 62],
  [-120, -110, 72],
  [110, -130, 56],
  [-10, 20, 88],
  [70, 90, 60],
];

const recipes: Readonly<Record<string, Recipe>> = {
  slash: () => [
    {
      picture: 'kit/fight_slash',
      bone: {
        ...turn([0, 34], [0.1, 0], [0.3, -10]),
        // Drawn for a target on the left that is struck from the right.
        ...stretch([0, -0.5, 0.4], [0.1, -1.05, 1.05], [0.3, -1.12, 0.98]),
      },
      slot: fade([0, 0.7], [0.06, 1], [0.16, 0.95], [0.3, 0]),
    },
    ...scatter('kit/fight_star', 26, GOLD, [
      [-60, 22],
      [-38, -46],
      [46, 52],
      [58, -26],
    ]),
  ],
  spark: () => [
    {
      picture: 'kit/fight_star',
      size: [120, 120],
      color: 'fff6c9',
      bone: { ...stretch([0, 0.3, 0.3], [0.09, 1.1, 1.1], [0.26, 0.5, 0.5]), ...turn([0, 0], [0.26, 40]) },
      slot: flash(0, 0.12, 0.26),
    },
    ...scatter('kit/fight_star', 24, GOLD, [
      [-58, 34],
      [-44, -34],
      [52, 44],
      [60, -20],
      [0, 66],
    ]),
  ],
  // Dust under a fighter who starts to run, or falls
  puff: () =>
    scatter(
      'kit/fight_puff',
      46,
      DUST,
      [
        [-58, 12],
        [-28, 26],
        [0, 8],
        [30, 28],
        [56, 10],
      ],
      { seconds: 0.42 },
    ),
  streak: () =>
    [
      [0, 64],
      [-18, 40],
      [6, 16],
    ].map(([x, y], i) => ({
      picture: 'kit/fight_streak' as const,
      at: [x - 90, y] as const,
      bone: { ...move([0, 0, 0], [0.26, 70, 0]), ...stretch([0, 0.4, 1], [0.1, 1.1, 1], [0.26, 0.3, 1]) },
      slot: flash(0, 0.08 + i * 0.02, 0.26),
    })),
  burst: () => [
    {
      picture: 'kit/fight_burst',
      size: [150, 132],
      color: 'fff1c2',
      bone: stretch([0, 0.2, 0.2], [0.1, 1, 1], [0.3, 1.14, 1.14]),
      slot: fade([0, 0.9], [0.1, 0.9], [0.3, 0]),
    },
    ...scatter(
      'kit/fight_puff',
      54,
      DUST,
      [
        [-92, 20],
        [-50, 74],
        [0, 96],
        [54, 70],
        [92, 16],
      ],
      { seconds: 0.5 },
    ),
  ],
  // Closes around the feet of a fighter who is about to use a skill
  ring: () => [
    {
      picture: 'kit/fight_ring',
      size: [190, 190],
      color: GOLD,
      bone: stretch(
        [0, 1.5, 1.5 * GROUND_RATIO],
        [0.3, 0.72, 0.72 * GROUND_RATIO],
        [0.42, 0.8, 0.8 * GROUND_RATIO],
      ),
      slot: fade([0, 0], [0.12, 1], [0.3, 1], [0.42, 0]),
    },
  ],
  cure: () => [
    groundRing(GREEN, [0, -50], 0, 130),
    {
      picture: 'kit/glow',
      size: [190, 220],
      at: [0, 4],
      color: GREEN,
      slot: fade([0, 0], [0.14, 0.75], [0.45, 0.6], [0.75, 0]),
    },
    ...scatter(
      'kit/fight_plus',
      26,
      GREEN,
      [
        [-42, 104],
        [-14, 138],
        [16, 112],
        [44, 130],
      ],
      {
        at: [0, 14],
        seconds: 0.72,
      },
    ),
  ],
  arrow: () => [
    { picture: 'kit/fight_streak', size: [120, 8], at: [-84, 0], slot: fade([0, 0.8], [1, 0.8]) },
    { picture: 'kit/fight_arrow', slot: fade([0, 1], [1, 1]) },
  ],
  ball: ({ thing, color }) => [
    { picture: 'kit/glow', size: [120, 120], color, slot: fade([0, 0.9], [1, 0.9]) },
    { picture: 'kit/fight_streak', size: [130, 12], at: [-74, 0], color, slot: fade([0, 0.8], [1, 0.8]) },
    { picture: thing, size: [54, 54], bone: spin(0.4, -360) },
  ],
  // One falling piece strikes one target
  hit: ({ thing, color }) => [
    groundRing(color, [0, -46], 0.05),
    falling(thing, 62, [0, 0], 0, 0.1, [60, 130]),
    {
      picture: 'kit/fight_star',
      size: [110, 110],
      color,
      bone: stretch([0, 0.2, 0.2], [0.09, 0.2, 0.2], [0.18, 1.1, 1.1], [0.36, 0.5, 0.5]),
      slot: fade([0, 0], [0.08, 0], [0.1, 1], [0.2, 0.9], [0.36, 0]),
    },
    ...scatter(
      'kit/fight_star',
      22,
      color,
      [
        [-54, 30],
        [52, 38],
        [-36, -30],
        [44, -26],
      ],
      { begin: 0.1 },
    ),
  ],
  rain: ({ thing, color }) =>
    drops.flatMap(([x, y, size], i) => {
      const begin = (i * 0.34) / drops.length;
      return [
        groundRing(color, [x, y], begin + 0.3, 100),
        falling(thing, size, [x, y + 24], begin, 0.32, [150, 430]),
      ];
    }),
  // Looped for as long as the state that they show
  shield: () => [
    {
      picture: 'kit/fight_ring',
      size: [134, 134],
      color: '7cc8ff',
      bone: stretch([0, 1, 1], [0.8, 1.04, 1.04], [1.6, 1, 1]),
      slot: fade([0, 0.9], [0.8, 0.7], [1.6, 0.9]),
    },
  ],
  stun: () =>
    [0, 1, 2].map((i) => ({
      picture: 'kit/star_on' as const,
      size: [26, 26] as const,
      // The stars circle around the head, below its bars.
      at: [0, -24] as const,
      bone: move(...orbit((i * Math.PI * 2) / 3, 34, 10, 0.9)),
    })),
};

/** Once around an ellipse. */
function orbit(from: number, radiusX: number, radiusY: number, seconds: number): Moment[] {
  return Array.from({ length: 9 }, (_, i) => {
    const turned = from + (i / 8) * Math.PI * 2;
    return [(i / 8) * seconds, Math.cos(turned) * radiusX, Math.sin(turned) * radiusY];
  });
}

/** Recipes for other names, by a word that the name contains. */
const fallbacks: readonly (readonly [RegExp, string])[] = [
  [/rain|storm|field/, 'rain'],
  [/^puff_|hit/, 'hit'],
  [/ball|bullet|bolt/, 'ball'],
  [/cure|heal|light/, 'cure'],
  [/slash|cut|blow/, 'slash'],
];

/**
 * Makes an effect of a fight around the origin from its name, such as "slash", "rain_snow" or "ball_fire". Its
 * animation plays under any name.
 */
export async function makeFightEffect(name: string, painter: Painter): Promise<SkeletonData> {
  const [kind, last = ''] = name.split(/_(?=[^_]*$)/);
  const element: Element = last in elements ? elements[last as keyof typeof elements] : elements.none;
  const known = last in elements && kind !== 'puff' ? recipes[kind] : recipes[name];
  const recipe = known ?? recipes[fallbacks.find(([words]) => words.test(name))?.[1] ?? 'spark'];
  const parts = recipe(element);
  const pictures = await Promise.all(parts.map(({ picture }) => painter.picture(picture)));
  const limbs = parts.map(({ size, color }, i): Limb => {
    const [width, height] = size ?? [];
    return { slot: `part${i}`, bone: `part${i}`, texture: pictures[i], width, height, color };
  });
  const motion: Motion = {
    bones: Object.fromEntries(parts.map(({ bone = {} }, i) => [`part${i}`, bone])),
    slots: Object.fromEntries(parts.map(({ slot = fade([0, 1], [0.3, 1]) }, i) => [`part${i}`, slot])),
  };
  return makeSkeleton({
    bones: parts.map(({ at: [x, y] = [0, 0] }, i) => ({ name: `part${i}`, x, y })),
    limbs,
    motions: { play: motion },
    other: 'play',
    box: [-100, -100, 200, 200],
  });
}
