import { hugPanel } from '../../../../component/hugPanel';
import { REWARD_CELL, rewardCell } from '../../../../component/rewardCell';
import { closeHint, group, look, model, rows, scroll, text } from '../../../../kit';

const WIDTH = 4 * REWARD_CELL[0];

const grid = rows('list', {
  size: [WIDTH, 0],
  anchor: [0.5, 1],
  cell: rewardCell('rewardCell', true),
  grid: true,
  hugs: true,
  justify: 'center',
  gap: 0,
});

export default hugPanel(
  'commonRewardPreviewView',
  {
    width: 684,
    top: 70,
    bottom: 20,
    close: false,
    others: [
      group('titlePlace', { top: -54, center: [0, undefined] }, [model('titleEffect')]),
      closeHint('closeTips', { bottom: -72, center: [0, undefined] }),
    ],
  },
  [
    text('lb_tip', '', { size: [620, 34], fontSize: 24, color: look.quiet }),
    scroll('scrollView', { size: [WIDTH, REWARD_CELL[1]] }, grid),
  ],
);
