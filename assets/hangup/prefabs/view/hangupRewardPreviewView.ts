import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { use } from '#engine/prefab/build';
import { REWARD_CELL, rewardCell } from '../../../component/rewardCell';
import { closeHint, column, group, look, model, rows, scroll, skin, text } from '../../../kit';

const WIDTH = 684;
/** Distance from the panel's upper edge to the first line of text. */
const LINES_TOP = 126;

const words = (name: string) => text(name, '', { size: [620, 30], color: look.quiet });

const rewards = (frame: string, name: string, cell: string) =>
  scroll(
    frame,
    { size: [700, 225] },
    rows(name, {
      size: [4 * REWARD_CELL[0], 0],
      anchor: [0.5, 1],
      cell: rewardCell(cell, true),
      grid: true,
      hugs: true,
      justify: 'center',
      gap: [0, 36],
      padding: [20, 0, 16, 0],
    }),
  );

export default group('hangupRewardPreviewView', {}, [
  skin('main', 'panel', {
    size: [WIDTH, 428],
    parts: [use(BlockInputEvents)],
    children: [
      group('titlePlace', { top: 10, center: [0, undefined] }, [model('sp_title')]),
      column('lines', { top: LINES_TOP, center: [0, undefined], size: [WIDTH, 0], gap: 0, hugs: true }, [
        words('lb_tips'),
        rewards('ScrollListView', 'content', 'base_item_plus'),
        group('space', { size: [WIDTH, 30] }),
        words('lb_tips_2'),
        rewards('ScrollListView2', 'content2', 'base_item_plus2'),
      ]),
    ],
  }),
  closeHint('lb_tipsxx', { y: -314 }),
]);
