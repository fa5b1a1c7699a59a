import type { IconName } from '#assets/standin/icons';
import type { ThingName } from '#assets/standin/kit';
import { icon } from '../icons';
import { box, disc, fade, line, oval, path } from '../svg';
import { boardThings } from './boards';
import { canyonThings } from './canyon';
import { buttons, type Pair } from './colors';
import { fishingThings } from './fishing';
import { friendThings } from './friends';
import { gameThings } from './games';
import { guildThings } from './guild';
import { jigsawThings } from './jigsaw';
import { leagues } from './leagues';
import { letterThings } from './letters';
import { mazeThings } from './maze';
import { petThings } from './pets';
import type { Skin } from './Skins';
import { snowThings } from './snow';
import { towerThings } from './tower';
import { warThings } from './war';

const chest = (open: boolean): Skin => {
  const bands = (y: number, height: number) =>
    [14, 58].map((x) => box(x, y, 8, height, 0, '#ffc93c')).join('');
  const body =
    box(6, 40, 68, 32, 7, '#7a4522') +
    box(6, 40, 68, 26, 6, '#b06a35') +
    bands(40, 32) +
    box(6, 38, 68, 7, 2, '#ffc93c');
  const lock =
    box(31, 36, 18, 18, 5, '#ffe07a') + disc(40, 43, 3, '#8a5a1e') + box(38.5, 44, 3, 6, 1, '#8a5a1e');
  if (!open) {
    const lid = path('M6 40 V30 C6 16 18 10 40 10 S74 16 74 30 V40 Z', '#c87d42');
    const shade = path('M14 40 V17 l8 -3.5 V40 Z M58 40 V13.5 l8 3.5 V40 Z', '#ffc93c');
    return () => lid + shade + body + lock;
  }
  const lid =
    path('M10 34 L4 14 C4 8 12 4 40 4 S76 8 76 14 L70 34 Z', '#8f5227') +
    path('M14 34 L10 17 H70 L66 34 Z', '#5c3216');
  const gold = path('M12 40 C16 26 26 30 30 25 S46 20 50 26 S66 28 68 40 Z', '#ffdb4d');
  const shine = [22, 40, 57].map((x, i) => disc(x, [33, 28, 33][i], 4, '#fff2a8')).join('');
  return () => lid + gold + shine + body;
};

const stone = 'M40 6 L68 20 V54 L40 74 L12 54 V20 Z';

const rune =
  ([light, deep]: Pair, sign: string): Skin =>
  () =>
    fade('a', light, deep) +
    path(stone, `fill="url(#a)" stroke="#fff" stroke-width="5" stroke-linejoin="round"`) +
    path('M40 9 L65 21.5 L40 34 L15 21.5 Z', 'fill="#fff" fill-opacity="0.28"') +
    path(sign, line('#fff', 6));

const potion =
  ([light, deep]: Pair): Skin =>
  () =>
    fade('a', light, deep) +
    box(31, 6, 18, 10, 4, '#b98a5d') +
    path(
      'M32 15 H48 V28 C62 33 68 42 68 52 C68 66 56 74 40 74 S12 66 12 52 C12 42 18 33 32 28 Z',
      '#e8f4fb',
    ) +
    path('M17 46 H63 C64 48 64 50 64 52 C64 63 54 70 40 70 S16 63 16 52 C16 50 16 48 17 46 Z', 'url(#a)') +
    path('M24 38 C20 42 19 47 19 52', line('#fff', 4, 'stroke-opacity="0.8"')) +
    disc(44, 56, 4, 'fill="#fff" fill-opacity="0.5"') +
    disc(34, 62, 3, 'fill="#fff" fill-opacity="0.5"');

const spike = (x: number, top: number, half: number, foot: number, [light, deep]: Pair) =>
  path(
    `M${x} ${top} L${x + half} ${top + half * 1.3} L${x + half * 0.8} ${foot} H${x - half * 0.8} L${x - half} ${top + half * 1.3} Z`,
    deep,
  ) +
  path(`M${x} ${top} L${x} ${foot} H${x - half * 0.8} L${x - half} ${top + half * 1.3} Z`, light) +
  path(
    `M${x} ${top} L${x} ${top + half * 1.7} L${x - half} ${top + half * 1.3} Z`,
    'fill="#fff" fill-opacity="0.55"',
  );

const ground = oval(60, 126, 52, 12, '#8a7a6a') + oval(60, 122, 46, 9, '#a99a88');

const crystal =
  (pair: Pair): Skin =>
  () =>
    ground + spike(30, 62, 14, 122, pair) + spike(92, 54, 14, 122, pair) + spike(60, 8, 24, 126, pair);

const tower =
  ([light, deep]: Pair): Skin =>
  () =>
    ground +
    path('M34 124 L40 52 H80 L86 124 Z', '#c9c2b8') +
    path('M60 52 H80 L86 124 H60 Z', '#aaa296') +
    path('M32 54 V34 H44 V42 H54 V34 H66 V42 H76 V34 H88 V54 Z', '#ded8cf') +
    box(52, 92, 16, 32, 8, '#6d5a48') +
    path('M60 34 V6', line('#7a6450', 4)) +
    path('M62 6 L92 14 L62 24 Z', light) +
    path('M62 15 L92 14 L62 24 Z', deep);

const banner =
  ([light, deep]: Pair): Skin =>
  () =>
    fade('a', light, deep) +
    box(4, 4, 72, 8, 4, '#a4713c') +
    path(
      'M12 10 H68 V80 L40 92 L12 80 Z',
      'fill="url(#a)" stroke="#fff" stroke-width="4" stroke-linejoin="round"',
    ) +
    disc(40, 44, 20, 'fill="#fff" fill-opacity="0.3"');

const spots: Record<number, readonly string[]> = {
  1: ['11'],
  2: ['00', '22'],
  3: ['00', '11', '22'],
  4: ['00', '02', '20', '22'],
  5: ['00', '02', '11', '20', '22'],
  6: ['00', '01', '02', '20', '21', '22'],
};

const die =
  (count: number): Skin =>
  () =>
    box(6, 8, 68, 68, 18, '#d8c9b4') +
    box(6, 4, 68, 68, 18, '#fffdf8') +
    spots[count]
      .map(([x, y]) =>
        disc(
          22 + Number(x) * 18,
          20 + Number(y) * 18,
          count === 1 ? 10 : 7,
          count === 1 ? '#e3513f' : '#5a3b23',
        ),
      )
      .join('');

const badge =
  ([light, deep]: Pair, name: IconName): Skin =>
  () =>
    fade('a', light, deep) + disc(26, 26, 26, '#fff') + disc(26, 26, 23, 'url(#a)') + icon(name, 10, 10, 32);

const pair = (name: string): Pair => [buttons[name][0], buttons[name][1]];

export const things: Record<ThingName, Skin> = {
  chest: chest(false),
  chest_open: chest(true),
  rune_red: rune(pair('coral'), 'M40 26 L30 42 H50 L40 58'),
  rune_green: rune(pair('green'), 'M40 58 V28 M28 38 L40 48 L52 38'),
  rune_blue: rune(pair('blue'), 'M28 32 L40 26 L52 32 V46 L40 56 L28 46 Z'),
  rune_all: rune(pair('gold'), 'M40 26 V56 M27 41 H53'),
  potion_red: potion(pair('coral')),
  potion_blue: potion(pair('blue')),
  potion_green: potion(pair('green')),
  crystal_blue: crystal(pair('blue')),
  crystal_green: crystal(pair('green')),
  crystal_purple: crystal(pair('purple')),
  crystal_gold: crystal(pair('gold')),
  crystal_red: crystal(pair('coral')),
  crystal_broken: () =>
    ground +
    spike(30, 96, 12, 124, pair('grey')) +
    spike(88, 90, 14, 124, pair('grey')) +
    spike(58, 82, 18, 126, pair('grey')),
  tower_blue: tower(pair('blue')),
  tower_red: tower(pair('coral')),
  banner_red: banner(pair('coral')),
  banner_blue: banner(pair('blue')),
  banner_green: banner(pair('green')),
  banner_purple: banner(pair('purple')),
  banner_gold: banner(pair('gold')),
  ...friendThings,
  ...jigsawThings,
  ...petThings,
  ...letterThings,
  die_1: die(1),
  die_2: die(2),
  die_3: die(3),
  die_4: die(4),
  die_5: die(5),
  die_6: die(6),
  badge_fire: badge(['#ffd3c2', '#f08a6a'], 'fire'),
  badge_water: badge(['#e2f5ff', '#9ad8f5'], 'droplet'),
  badge_soil: badge(['#ffe9b8', '#e0b063'], 'mountain'),
  badge_wind: badge(['#e6fbdc', '#a4dd92'], 'leaf-fluttering-in-wind'),
  badge_none: badge(['#f3e2ff', '#c9a0ec'], 'glowing-star'),
  badge_pet: badge(['#fff0d6', '#eec284'], 'paw-prints'),
  badge_warrior: badge(['#ffd9d2', '#ee8d7c'], 'crossed-swords'),
  badge_tank: badge(['#fff2cf', '#f0c15c'], 'shield'),
  badge_assassin: badge(['#e9ddff', '#ab89dd'], 'dagger'),
  badge_mage: badge(['#dcefff', '#7fbdec'], 'magic-wand'),
  badge_support: badge(['#e5fbd8', '#97d67d'], 'sparkling-heart'),
  badge_archer: badge(['#ffeccf', '#f3b163'], 'bow-and-arrow'),
  ...leagues,
  ...fishingThings,
  ...canyonThings,
  ...guildThings,
  ...warThings,
  ...mazeThings,
  ...towerThings,
  ...boardThings,
  ...snowThings,
  ...gameThings,
};
