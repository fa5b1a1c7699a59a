import {
  button,
  card,
  column,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  INNER,
  iconNum,
  itemCell,
  look,
  picture,
  row,
  rows,
  skin,
  text,
} from '../../../component';

const [PRIVILEGES_HEIGHT, REWARDS_HEIGHT] = [300, 280];
const LINE_WIDTH = 480;
const CELL_SIDE = 120;

const body = [
  skin('privileges', 'card_gold', {
    size: [INNER, PRIVILEGES_HEIGHT],
    top: EVENT_BODY,
    center: [0, undefined],
    children: [
      picture('moon', 'icon/crescent-moon', { size: [150, 150], x: 200, y: -20, opacity: 70 }),
      column('lines', { size: [LINE_WIDTH, 240], x: 28 - INNER / 2 + LINE_WIDTH / 2, gap: 14 }, [
        text('typeDesc1', '激活享30天特权:', { size: [LINE_WIDTH, 52], fontSize: 34, align: 'left' }),
        ...['typeDesc4', 'typeDesc2', 'typeDesc3'].map((name) =>
          text(name, '', { size: [LINE_WIDTH, 40], fontSize: 28, align: 'left', color: look.gain }),
        ),
      ]),
    ],
  }),
  card(
    'part2',
    { size: [INNER, REWARDS_HEIGHT], top: EVENT_BODY + PRIVILEGES_HEIGHT + 16, center: [0, undefined] },
    [
      text('part2_2Lb', '', { size: [300, 44], y: 108, fontSize: 28 }),
      rows('rewardList', {
        cell: itemCell('cardReward', { side: CELL_SIDE, tappable: true }),
        horizontal: true,
        gap: 16,
        size: [INNER - 40, CELL_SIDE],
        y: 16,
        justify: 'center',
      }),
      row('part2_1', { size: [INNER - 40, 44], y: -98, gap: 12 }, [
        text('dailyWords', '每日可领:', { fontSize: 24, color: look.quiet }),
        rows('costList', {
          cell: iconNum('dailyIcon', { size: [120, 40] }),
          horizontal: true,
          gap: 8,
          hugs: true,
          size: [0, 40],
        }),
      ]),
      row('part2_1_1', { size: [INNER - 40, 44], y: -98, gap: 8, active: false }, [
        text('daysWords', '剩余天数：', { fontSize: 24, color: look.quiet }),
        text('reday', '', { fontSize: 30 }),
      ]),
    ],
  ),
  button('btnNode', '', {
    size: [400, 104],
    bottom: EVENT_FOOT + 24,
    center: [0, undefined],
    fontSize: 36,
  }),
];

// The screen puts the cards' tabs on the node in the head's corner.
export default eventPage('Actview2009', body, [{ name: 'tabs' }]);
