import {
  card,
  changeLine,
  costButton,
  fill,
  group,
  look,
  panel,
  picture,
  resourceBar,
  rows,
  skin,
  text,
} from '../../component';

const WIDTH = 620;
const INNER = WIDTH - 40;
const LINE_WIDTH = INNER - 20;
const [LINES_TOP, LINE_STEP, LINE_HEIGHT] = [250, 48, 42];
const TYPES = [0, 1, 2, 3];
/** Distance from the panel's centre to each of the two levels. */
const LEVEL_X = 136;

const middle = { center: [0, undefined] } as const;
const lineTop = (place: number) => LINES_TOP + place * LINE_STEP;

export default panel('fishingBoxUpgradeView', { title: '鱼缸升级', size: [WIDTH, 660] }, [
  card('rooms', { top: LINES_TOP - 8, ...middle, size: [INNER, TYPES.length * LINE_STEP + 10] }),
  ...TYPES.filter((place) => place % 2 === 0).map((place) =>
    skin(`stripe${place}`, 'card_light', { top: lineTop(place), ...middle, size: [LINE_WIDTH, LINE_HEIGHT] }),
  ),
  picture('curBowl', 'thing/fish_bowl', { top: 92, center: [-LEVEL_X, undefined], size: [88, 88] }),
  text('curLevel', '', { top: 190, center: [-LEVEL_X, undefined], size: [180, 40], fontSize: 28 }),
  group('next', fill(), [
    picture('arrow', 'kit/arrow_next', { top: 124, ...middle, size: [46, 37] }),
    picture('nextBowl', 'thing/fish_bowl', { top: 74, center: [LEVEL_X, undefined], size: [110, 110] }),
    text('nextLevel', '', {
      top: 190,
      center: [LEVEL_X, undefined],
      size: [180, 40],
      fontSize: 28,
      color: look.gain,
    }),
    ...TYPES.map((place) =>
      picture(`arrow${place}`, 'kit/arrow_next', {
        top: lineTop(place) + 10,
        center: [LINE_WIDTH * 0.2, undefined],
        size: [26, 21],
      }),
    ),
  ]),
  rows('listview', {
    cell: changeLine('room', LINE_WIDTH),
    gap: LINE_STEP - LINE_HEIGHT,
    top: LINES_TOP,
    ...middle,
    size: [LINE_WIDTH, TYPES.length * LINE_STEP],
  }),
  resourceBar('resourceBar', { top: 460, ...middle, size: [200, 52], justify: 'center' }),
  costButton('btn_upgrade', '升 级', { bottom: 34, ...middle, kind: 'gold', size: [360, 104] }),
]);
