import type { KitName, ThingName } from '#assets/standin/kit';
import { box, disc, fade, line, oval, path } from '../svg';
import type { Skin } from './Skins';

// --- snowmen ---

/** A ball of snow, lit from the upper left. */
const ball = (x: number, y: number, radius: number) =>
  disc(x, y, radius, '#b7d7ec') +
  disc(x, y, radius - 2, '#dcedf8') +
  disc(x - 2, y - 2, radius - 4.5, '#ffffff');

const face = (y: number) =>
  [
    disc(52, y - 3, 3, '#33261c'),
    disc(67, y - 3, 3, '#33261c'),
    path(`M58 ${y + 2} L75 ${y + 6} L58 ${y + 9} Z`, '#f58a26'),
  ].join('');

const scarf = (color: string, deep: string) =>
  [
    path('M43 61 C52 69 69 69 78 61 L79 69 C70 77 51 77 42 69 Z', color),
    path('M66 68 L76 66 L82 87 L70 90 Z', deep),
    path('M66 68 L76 66 L78 73 L68 75 Z', color),
  ].join('');

const arms =
  path('M38 78 L19 66 M26 71 L16 73 M26 71 L24 62', line('#7a4e2a', 4)) +
  path('M82 78 L101 66 M94 71 L104 73 M94 71 L96 62', line('#7a4e2a', 4));

const buttons = disc(60, 84, 2.8, '#33261c') + disc(60, 96, 2.8, '#33261c');

const hat = (color: string, band: string) =>
  [box(38, 25, 44, 7, 3.5, color), box(46, 8, 28, 20, 4, color), box(46, 20, 28, 6, 0, band)].join('');

const crown =
  path(
    'M42 28 L39 8 L50 17 L60 4 L70 17 L81 8 L78 28 Z',
    'fill="#ffcf3f" stroke="#c98a17" stroke-width="2.5" stroke-linejoin="round"',
  ) +
  disc(50, 22, 2.6, '#4aa3e8') +
  disc(60, 20, 3.2, '#e5484d') +
  disc(70, 22, 2.6, '#4aa3e8');

const star = path(
  'M107 38 l4 9 l10 1 l-7.500 6.500 l2.300 9.800 l-8.800 -5.200 l-8.800 5.200 l2.300 -9.800 l-7.500 -6.500 l10 -1 Z',
  'fill="#ffd84d" stroke="#c98a17" stroke-width="2.500" stroke-linejoin="round"',
);

/** A snowman of two balls, with the parts of its level. */
const snowman =
  (...parts: readonly string[]): Skin =>
  () =>
    [
      oval(60, 109, 38, 8, 'fill="#6f9fc2" fill-opacity="0.55"'),
      parts.includes(arms) ? arms : '',
      ball(60, 86, 27),
      ball(60, 48, 20),
      ...parts.filter((part) => part !== arms),
    ].join('');

const snowmen = {
  snowman_1: () => oval(60, 109, 32, 7, 'fill="#6f9fc2" fill-opacity="0.55"') + ball(60, 88, 24),
  snowman_2: snowman(),
  snowman_3: snowman(face(48)),
  snowman_4: snowman(face(48), scarf('#8ccf4d', '#6bb02f')),
  snowman_5: snowman(arms, face(48), buttons, scarf('#4aa9ea', '#2f86c6')),
  snowman_6: snowman(arms, face(48), buttons, scarf('#a97be8', '#8655c9'), hat('#4b3a78', '#b99af0')),
  snowman_7: snowman(arms, face(48), buttons, scarf('#ff9f3d', '#e67d1c'), hat('#8e2f35', '#ffcf3f')),
  snowman_8: snowman(arms, face(48), buttons, scarf('#ee5a5f', '#c93a45'), crown),
  snowman_9: snowman(arms, face(48), buttons, scarf('#ffcf3f', '#e5a81f'), crown, star),
} satisfies Partial<Record<ThingName, Skin>>;

// --- airships ---

const airship =
  (light: string, main: string, deep: string): Skin =>
  () =>
    [
      fade('a', light, main),
      path('M84 104 L78 134 M136 104 L142 134', line('#8a5c34', 4)),
      path('M6 26 L40 44 V78 L6 96 C12 74 12 48 6 26 Z', deep),
      oval(118, 60, 96, 48, 'url(#a)'),
      path(
        'M24 72 C70 92 166 92 212 72 C210 79 206 84 202 88 C160 104 76 104 34 88 C29 83 26 78 24 72 Z',
        `fill="${deep}" fill-opacity="0.5"`,
      ),
      path('M23 64 C72 84 164 84 213 64', line('#ffffff', 8, 'stroke-opacity="0.9"')),
      path('M60 32 C90 18 140 16 172 28', line('#ffffff', 7, 'stroke-opacity="0.5"')),
      box(68, 128, 84, 11, 5, '#d69a5c'),
      path('M73 139 H147 L139 174 H81 Z', '#a8713d'),
      path('M73 139 H147 L145 147 H75 Z', '#8a5a2e'),
    ].join('');

const airships = {
  airship_own: airship('#ffd65c', '#f9a620', '#e07a12'),
  airship_blue: airship('#8fd0ff', '#3f9de4', '#2472b8'),
  airship_green: airship('#b5e583', '#67b83b', '#458d25'),
  airship_red: airship('#ff9c8c', '#e7534a', '#b93531'),
} satisfies Partial<Record<ThingName, Skin>>;

/** A round table from above, laid for one dish. */
const table: Skin = (width, height) => {
  const [x, y] = [width / 2, height / 2 - 8];
  return [
    oval(x, y + 16, x, y, '#7a4a26'),
    oval(x, y, x, y, '#c98d52'),
    oval(x, y, x - 22, y - 22, '#fff6dc'),
    oval(x, y, x - 38, y - 38, line('#e5584f', 7, 'stroke-dasharray="24 18"')),
    oval(x, y + 6, 104, 62, 'fill="#c9b48c" fill-opacity="0.6"'),
    oval(x, y, 104, 62, '#ffffff'),
    oval(x, y, 76, 42, '#e3e9f2'),
  ].join('');
};

export const snowThings = { ...snowmen, ...airships, table };

/** Places for snowmen: a plain one, and a highlighted one to which a snowman can be moved. */
const tile =
  (ground: string, rim: string): Skin =>
  (width, height) =>
    // Transparent at the edges, where neighbours on the page would shine through.
    box(2, 2, width - 4, height - 4, 25, rim) + box(6, 6, width - 12, height - 12, 21, ground);

export const snowTiles = {
  tile_snow: tile('#b5d5ee', '#e6f3fc'),
  tile_snow_on: tile('#ffe9a6', '#ffb52e'),
} satisfies Partial<Record<KitName, Skin>>;
