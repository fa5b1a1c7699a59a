import { changeLine, card, costButton, look, panel, picture, resourceBar, rows, skin, text } from '../../component';

const WIDTH = 620;
const INNER = WIDTH - 40;
const LINE = INNER - 20;
const [HIGH, GAP] = [42, 6];
const SIDE = 136;

const middle = { center: [0, undefined] } as const;
const line = changeLine('room', LINE);

export default panel('fishingBoxUpgradeView', { title: '鱼缸升级', size: [WIDTH, 660] }, [
  picture('curBowl', 'thing/fish_bowl', { top: 92, center: [-SIDE, undefined], size: [88, 88] }),
  text('curLevel', '', { top: 190, center: [-SIDE, undefined], size: [180, 40], fontSize: 28 }),
  picture('arrow', 'kit/arrow_next', { top: 124, center: [0, undefined], size: [46, 37] }),
  picture('nextBowl', 'thing/fish_bowl', { top: 76, center: [SIDE, undefined], size: [108, 108] }),
  text('nextLevel', '', {
    ...{ top: 190, center: [SIDE, undefined], size: [180, 40], fontSize: 28, color: look.gain },
  }),
  card('rooms', { top: 242, ...middle, size: [INNER, 4 * (HIGH + GAP) + 10] }, [
    ...[0, 2].map((place) =>
      skin('stripe', 'card_light', { top: 8 + place * (HIGH + GAP), ...middle, size: [LINE, HIGH] }),
    ),
    rows('listview', {
      cell: {
        ...line,
        children: [
          ...(line.children ?? []),
          picture('lineArrow', 'kit/arrow_next', { size: [26, 21], x: LINE * 0.2 }),
        ],
      },
      ...{ gap: GAP, top: 8, ...middle, size: [LINE, 4 * (HIGH + GAP)] },
    }),
  ]),
  resourceBar('resourceBar', { top: 458, ...middle, size: [200, 52], justify: 'center' }),
  costButton('btn_upgrade', '升 级', { bottom: 34, ...middle, kind: 'gold', size: [360, 104] }),
  text('maxLevel_img', '鱼缸已满级', {
    ...{ bottom: 34, ...middle, size: [360, 104], fontSize: 30, color: look.quiet, active: false },
  }),
]);
