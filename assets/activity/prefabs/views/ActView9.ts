import type { NodeSpec } from '#engine/prefab/build';
import {
  button,
  card,
  closeButton,
  EVENT_BODY,
  eventPage,
  fill,
  GAP,
  INNER,
  itemCell,
  look,
  picture,
  row,
  rows,
  skin,
  text,
} from '../../../component';

const SIZE = [INNER, 372] as const;
const LEFT = 24 - INNER / 2;
const CELL = 104;

/** One of the two cards. The names of its nodes end in the number of its activity. */
function cardFor(
  [code, title, image, frame]: readonly [number, string, string, 'cell_5' | 'cell_7'],
  place: number,
  daily: string,
  children: readonly NodeSpec[] = [],
): NodeSpec {
  const top = EVENT_BODY + place * (SIZE[1] + GAP);
  return card(`card${code}`, { size: SIZE, top, center: [0, undefined] }, [
    skin('cardFrame', frame, { size: [112, 112], x: LEFT + 56, y: 106 }),
    picture('cardPicture', `icon/${image}`, { size: [76, 76], x: LEFT + 56, y: 109 }),
    text('cardTitle', title, {
      size: [400, 48],
      x: LEFT + 136,
      y: 132,
      align: 'left',
      fontSize: 34,
    }),
    row('cardDaily', { size: [420, 40], x: LEFT + 136 + 210, y: 82, gap: 8, justify: 'start' }, [
      text('dailyWords', daily, { fontSize: 24, color: look.quiet }),
      picture('dailyIcon', 'icon/gem-stone', { size: [34, 34] }),
      text(`lb_eDayGet${code}`, '', { fontSize: 28, color: look.gain }),
    ]),
    rows(`gp_rewards${code}`, {
      cell: itemCell('cardReward', { side: CELL, tappable: true }),
      horizontal: true,
      gap: 12,
      size: [3 * (CELL + 12), CELL],
      x: LEFT + 1.5 * (CELL + 12),
      y: -20,
    }),
    picture(`taken${code}`, 'kit/tick', {
      size: [72, 72],
      x: LEFT + 3 * (CELL + 12) + 44,
      y: -20,
      active: false,
    }),
    button(`btn_ope${code}`, '', {
      kind: 'gold',
      size: [320, 84],
      y: -128,
    }),
    ...children,
  ]);
}

export default eventPage('ActView9', [
  // When the page is opened alone, it has its own ground and close button, and a veil over the window behind it.
  picture('aloneVeil', 'kit/veil', { ...fill(-1000), color: '#0e1422', opacity: 166, zIndex: -2 }),
  skin('aloneGround', 'panel', { ...fill(), zIndex: -1 }),
  closeButton(),
  cardFor([9, '尊享月卡', 'calendar', 'cell_5'], 0, '每日可领', [
    row('daysLeft', { size: [320, 60], y: -128, gap: 8, active: false }, [
      text('daysWords', '剩余时间:', { fontSize: 26, color: look.quiet }),
      text('lb_time', '', { fontSize: 30 }),
    ]),
  ]),
  cardFor([92, '尊享终生卡', 'crown', 'cell_7'], 1, '每日邮件'),
]);
