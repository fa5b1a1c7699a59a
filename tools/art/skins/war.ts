import type { ThingName } from '#assets/standin/kit';
import { tree } from '../scenes/land';
import { box, disc, fade, line, oval, path } from '../svg';
import type { Skin, Skins } from './Skins';

/** The field's centre in the picture. The game counts places from there, with y upwards. */
const [CENTRE_X, CENTRE_Y] = [370, 420];
type Point = readonly [x: number, y: number];
const at = ([x, y]: Point) => `${CENTRE_X + x} ${CENTRE_Y - y}`;

/** The three roads between the camps. */
const roads = [
  `M${at([-282, -240])} L${at([-284, 200])} Q${at([-284, 254])} ${at([-228, 256])} L${at([60, 250])} Q${at([170, 246])} ${at([274, 204])}`,
  `M${at([-282, -246])} Q${at([-180, -150])} ${at([-50, -42])} L${at([70, 56])} Q${at([160, 158])} ${at([274, 206])}`,
  `M${at([-278, -254])} L${at([240, -272])} Q${at([292, -272])} ${at([292, -216])} L${at([288, 204])}`,
];
const RIVER = `M${at([-380, 396])} Q${at([-290, 330])} ${at([-196, 206])} Q${at([-60, 40])} ${at([52, -24])} Q${at([210, -140])} ${at([262, -276])} Q${at([300, -360])} ${at([400, -420])}`;
const ISLAND = `M70 30 Q370 -8 670 40 Q726 54 730 130 Q742 420 728 720 Q722 800 650 812 Q370 850 80 812 Q14 800 10 720 Q-4 420 12 120 Q18 44 70 30 Z`;

/** Places where roads cross the river, and the rotation of the bridges in degrees. */
const bridges: readonly (readonly [Point, turn: number])[] = [
  [[-232, 250], 0],
  [[0, 4], -38],
  [[252, -270], 0],
];
const bridge = ([place, turn]: (typeof bridges)[number]) => {
  const planks = [-36, -23, -10, 3, 16, 29].map((x) => box(x, -27, 3, 54, 0, '#8a5c36')).join('');
  return `<g transform="translate(${at(place)}) rotate(${turn})">${box(-48, -31, 96, 62, 8, '#7d4f2c')}${box(-44, -27, 88, 54, 5, '#a9743f')}${planks}</g>`;
};

/** An arrow that shows the way of the player's troops. */
const arrow = (place: Point, turn: number) =>
  `<g transform="translate(${at(place)}) rotate(${turn})">${path('M-7 -13 L7 0 L-7 13', line('#7fc4e6', 7))}</g>`;

const spring: readonly Point[] = [[-336, 20], [-214, -6], [-176, -76], [-208, -140], [-336, -96], [-8, -236], [76, -208], [-120, -330], [60, -350], [180, -350]]; // biome-ignore format: places
const autumn: readonly Point[] = [[-60, 300], [118, 300], [184, 262], [-4, 100], [60, 122], [196, 18], [216, -66], [334, 12], [234, -150], [130, 60]]; // biome-ignore format: places

const camp = (place: Point, light: string, edge: string) =>
  `<g transform="translate(${at(place)})"><ellipse rx="82" ry="62" fill="${edge}"/><ellipse cy="-5" rx="74" ry="53" fill="${light}"/></g>`;

/** Two lands, a river between them, and three roads from crystal to crystal. */
const field: Skin = (width, height) =>
  [
    fade('own', '#a8dd7c', '#8fd06c'),
    fade('their', '#f6c47e', '#efa968'),
    `<clipPath id="land"><path d="${ISLAND}"/></clipPath>`,
    path(ISLAND, line('#2f86b4', 26, 'stroke-opacity="0.18"')),
    `<g clip-path="url(#land)">`,
    box(0, 0, width, height, 0, 'url(#their)'),
    path(`${RIVER} V${height + 40} H-40 V0 Z`, 'url(#own)'),
    path(RIVER, line('#f7e9bf', 82)),
    path(RIVER, line('#5bbbe8', 70)),
    path(RIVER, line('#a5def6', 7, 'stroke-dasharray="30 58"')),
    roads.map((road) => path(road, line('#dcbf86', 60))).join(''),
    roads.map((road) => path(road, line('#f6e7c0', 50))).join(''),
    '</g>',
    path(ISLAND, line('#f9efd0', 8)),
    bridges.map(bridge).join(''),
    [186, 156].map((y) => arrow([-284, y], -90)).join(''),
    [-40, -8, 24].map((x) => arrow([x - 30, -262], 0)).join(''),
    arrow([-72, -62], -40),
    camp([-284, -256], '#d3ebff', '#4ba9e6'),
    camp([280, 208], '#ffdcd4', '#e2604f'),
    [...spring]
      .sort((a, b) => b[1] - a[1])
      .map(([x, y]) => tree(CENTRE_X + x, CENTRE_Y - y, 0.82, ['#86cc62', '#69b14c']))
      .join(''),
    [...autumn]
      .sort((a, b) => b[1] - a[1])
      .map(([x, y]) => tree(CENTRE_X + x, CENTRE_Y - y, 0.82, ['#f08c3c', '#d9702a']))
      .join(''),
  ].join('');

const cup =
  (light: string, deep: string): Skin =>
  () =>
    path('M16 16 H6 q0 16 14 18 M44 16 H54 q0 16 -14 18', line(deep, 5)) +
    path('M14 8 H46 V22 q0 18 -16 18 q-16 0 -16 -18 Z', light) +
    path('M34 8 H46 V22 q0 18 -16 18 q4 -10 4 -32 Z', deep) +
    box(27, 38, 6, 8, 1, deep) +
    box(18, 45, 24, 9, 3, deep) +
    box(18, 45, 24, 4, 2, light);

/** A destroyed tower. */
const ruin: Skin = () =>
  oval(60, 126, 52, 12, '#8a7a6a') +
  oval(60, 122, 46, 9, '#a99a88') +
  path('M34 124 L38 96 L50 88 L58 100 L70 90 L78 104 L86 124 Z', '#c9c2b8') +
  path('M62 98 L70 90 L78 104 L86 124 H62 Z', '#aaa296') +
  disc(24, 120, 9, '#b8b0a4') +
  disc(98, 118, 8, '#aaa296') +
  box(54, 108, 14, 16, 6, '#6d5a48');

/** Pictures of the guild war. */
export const warThings = {
  war_field: field,
  war_ruin: ruin,
  // Ground below a troop: white, to be tinted
  war_ground: (width, height) => oval(width / 2, height / 2, width / 2 - 1, height / 2 - 1, '#fff'),
  cup_blue: cup('#7fd0fb', '#3a9fe0'),
  cup_red: cup('#ff9a86', '#e3513f'),
  cup_grey: cup('#e3e6ea', '#b3bac3'),
} satisfies Partial<Record<ThingName, Skin>> & Skins;
