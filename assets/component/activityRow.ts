import { type NodeSpec, use } from '#engine/prefab/build';
import { ActivityDataComponent } from '#module/activity/base/ActivityDataComponent';
import { INNER, list, look, row, skin, text } from '../kit';
import { costButton } from './costButton';
import { itemCell } from './itemCell';

const [HEIGHT, CELL_SIDE, CELL_GAP, BUTTON_WIDTH] = [160, 88, 8, 148];

/** A row in the list of an activity: its `ActivityDataComponent` takes an `ActivityRow`. */
export function activityRow(name = 'activityRow', width = INNER): NodeSpec {
  const half = width / 2;
  const room = 4 * CELL_SIDE + 3 * CELL_GAP;
  const right = half - BUTTON_WIDTH / 2 - 16;
  const count = { fontSize: 20, color: look.quiet } as const;
  return {
    name,
    size: [width, HEIGHT],
    parts: [use(ActivityDataComponent)],
    children: [
      skin('img_bg', 'card', { size: [width, HEIGHT] }),
      skin('readyGround', 'card_gold', { size: [width, HEIGHT], active: false }),
      text('lb_title', '', { size: [width - 190, 34], x: 18 - half, y: 57, align: 'left' }),
      row('progress', { size: [160, 30], x: half - 18, y: 57, anchor: [1, 0.5], justify: 'end', gap: 0 }, [
        text('lb_tip_cur', '', { ...count, align: 'right' }),
        text('lb_tip_max', '', { ...count, align: 'left' }),
      ]),
      list('rewardsLit', {
        size: [room + 8, CELL_SIDE + 8],
        x: 12 - half + (room + 8) / 2,
        y: -18,
        horizontal: true,
        gap: CELL_GAP,
        padding: [4, 4, 4, 4],
        cell: itemCell('eventReward', { side: CELL_SIDE, tappable: true }),
      }),
      text('lb_tip', '', { size: [BUTTON_WIDTH + 8, 24], x: right, y: 32, fontSize: 18, color: look.quiet }),
      costButton('btn_operate', '', {
        kind: 'blue',
        size: [BUTTON_WIDTH, 80],
        x: right,
        y: -24,
        fontSize: 26,
      }),
    ],
  };
}
