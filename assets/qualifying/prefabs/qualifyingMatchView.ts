import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { DuelistBand } from '#module/qualifying/items/DuelistBand';
import {
  at,
  caption,
  cover,
  fill,
  group,
  itemCell,
  leagueBadge,
  look,
  picture,
  pressable,
  rows,
  skin,
} from '../../component';

/** Distance from the screen's centre to the centre of each band, and the height of the bands. */
const [BAND_Y, BAND_HEIGHT] = [236, 360];
const FEET_Y = -120;
const FIGURE_SCALE = 0.47;
const GOLD = '#ffd45e';

/** The band of the player, above and facing right (`side` 1), or of the opponent, below. It spans any window. */
function band(name: string, side: 1 | -1, color: string): NodeSpec {
  const [figureX, wordsX] = [-220 * side, 150 * side];
  const words = (label: string, y: number, size: number, tint: string) =>
    caption(label, '', { x: wordsX, y, size: [320, size + 14], fontSize: size, color: tint, outline: 3 });
  const searching = { x: figureX, y: 6, size: [190, 190] } as const;
  return {
    name,
    ...at({ left: 0, right: 0, size: [720, BAND_HEIGHT], y: BAND_Y * side }),
    parts: [use(DuelistBand)],
    children: [
      skin('ground', 'veil', { ...fill(), color }),
      skin('edge', 'veil', { left: 0, right: 0, size: [720, 8], y: (BAND_HEIGHT / 2) * side, color: GOLD }),
      picture('face', '', searching),
      words('duelistName', 114, 42, look.paper),
      group('known', { size: [720, BAND_HEIGHT] }, [
        picture('shadow', 'kit/shadow', { x: figureX, y: FEET_Y, size: [210, 54], opacity: 130 }),
        {
          name: 'figure',
          ...at({ x: figureX, y: FEET_Y }),
          scale: [FIGURE_SCALE * side, FIGURE_SCALE],
          parts: [use(RoleSpine)],
        },
        leagueBadge('badge', { x: -52 * side, y: 74, size: [92, 92], plain: true }),
        words('duelistLeague', 64, 26, look.gold),
        words('duelistFight', 24, 24, look.paper),
        rows('heroes', {
          x: 124 * side,
          y: -62,
          size: [440, 80],
          gap: 10,
          horizontal: true,
          justify: 'center',
          cell: itemCell('hero', { side: 80 }),
        }),
      ]),
    ],
  };
}

export default cover('qualifyingMatchView', [
  skin('veil', 'veil', { ...fill(-200), color: '#0e1422', opacity: 168 }),
  band('ours', 1, '#3a9be0'),
  band('theirs', -1, '#d95840'),
  picture('clashLight', 'kit/glow_gold', { size: [300, 300] }),
  picture('clash', 'icon/crossed-swords', { size: [132, 132] }),
  // A dark ground for the texts, as the bottom menu shines through behind them.
  picture('foot', 'kit/shadow_foot', { left: 0, right: 0, bottom: -120, size: [720, 350] }),
  { name: 'btn_skip', ...at(fill()), parts: pressable() },
  caption('startWords', '5s后自动开始比赛', {
    bottom: 90,
    center: [0, undefined],
    size: [600, 40],
    fontSize: 28,
    active: false,
  }),
  caption('skipWords', '点击可以跳过等待', {
    bottom: 48,
    center: [0, undefined],
    size: [600, 34],
    fontSize: 24,
    color: '#d5dbe6',
    active: false,
  }),
]);
