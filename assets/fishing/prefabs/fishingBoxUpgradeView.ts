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
const LINE = INNER - 20;
const [LINES_TOP, STEP, HIGH] = [250, 48, 42];
const TYPES = [0, 1, 2, 3];
/** The two levels stand so far from the middle. */
const SIDE = 136;

const middle = { center: [0, undefined] } as const;
const lineTop = (place: number) => LINES_TOP + place * STEP;

export default panel('fishingBoxUpgradeView', { title: '鱼缸升级', size: [WIDTH, 660] }, [
  card('rooms', { top: LINES_TOP - 8, ...middle, size: [INNER, TYPES.length * STEP + 10] }),
  ...TYPES.filter((place) => place % 2 === 0).map((place) =>
    skin(`stripe${place}`, 'card_light', { top: lineTop(place), ...middle, size: [LINE, HIGH] }),
  ),
  picture('curBowl', 'thing/fish_bowl', { top: 92, center: [-SIDE, undefined], size: [88, 88] }),
  text('curLevel', '', { top: 190, center: [-SIDE, undefined], size: [180, 40], fontSize: 28 }),
  group('next', fill(), [
    picture('arrow', 'kit/arrow_next', { top: 124, ...middle, size: [46, 37] }),
    picture('nextBowl', 'thing/fish_bowl', { top: 74, center: [SIDE, undefined], size: [110, 110] }),
    text('nextLevel', '', {
      top: 190,
      center: [SIDE, undefined],
      size: [180, 40],
      fontSize: 28,
      color: look.gain,
    }),
    ...TYPES.map((place) =>
      picture(`arrow${place}`, 'kit/arrow_next', {
        top: lineTop(place) + 10,
        center: [LINE * 0.2, undefined],
        size: [26, 21],
      }),
    ),
  ]),
  rows('listview', {
    cell: changeLine('room', LINE),
    gap: STEP - HIGH,
    top: LINES_TOP,
    ...middle,
    size: [LINE, TYPES.length * STEP],
  }),
  resourceBar('resourceBar', { top: 460, ...middle, size: [200, 52], justify: 'center' }),
  costButton('btn_upgrade', '升 级', { bottom: 34, ...middle, kind: 'gold', size: [360, 104] }),
]);
