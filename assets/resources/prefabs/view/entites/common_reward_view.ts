import { costButton } from '../../../../component/costButton';
import { itemCell } from '../../../../component/itemCell';
import { resourceBar } from '../../../../component/resourceBar';
import { REWARD_CELL, rewardCell } from '../../../../component/rewardCell';
import {
  caption,
  checkBox,
  closeHint,
  column,
  cover,
  fill,
  group,
  model,
  picture,
  rays,
  row,
  rows,
  scroll,
} from '../../../../kit';

const GAP = [30, 26] as const;
/** Width of the list: three cells in a row, and their glows. */
const WIDTH = 700;
/** Margin above the first row, in which the badges of its cells show. */
const BADGE_MARGIN = 18;
/** Margin below the last row, into which the second line of a name reaches. */
const NAME_MARGIN = 10;

const grid = rows('list', {
  size: [WIDTH, 0],
  anchor: [0.5, 1],
  cell: rewardCell(),
  gap: GAP,
  grid: true,
  justify: 'center',
  hugs: true,
  padding: [BADGE_MARGIN, 0, NAME_MARGIN, 0],
});

const skip = checkBox('togg_btn_node', '跳过动画', {
  bottom: 86,
  center: [0, undefined],
  size: [190, 50],
});
// A white label, as its ground is dark.
for (const part of skip.children ?? []) if (part && part.name === 'label') part.color = '#ffffff';

export default cover('commonRewardView', [
  picture('background', 'kit/veil', { ...fill(), color: '#0e1422', opacity: 200 }),
  rays('rays', { center: [0, 300], size: [1900, 1900], opacity: 90 }),
  column('panel', { center: [0, 108], size: [720, 0], hugs: true, gap: 10 }, [
    group('titlePlace', { size: [720, 116] }, [model('titleEffect')]),
    caption('lb_sweep', '', { size: [620, 36], fontSize: 26, color: '#ffe9b8' }),
    scroll('scrollView', { size: [WIDTH, REWARD_CELL[1]] }, grid),
    column('gp_tips', { size: [680, 154], hugs: true, gap: 4 }, [
      caption('lb_rewardTip', '', { size: [640, 34], fontSize: 24, color: '#ffe9b8' }),
      rows('listShow', {
        size: [680, 0],
        grid: true,
        hugs: true,
        justify: 'center',
        gap: [34, 12],
        cell: itemCell('cell', { side: 88, plus: true, named: 'light' }),
      }),
    ]),
  ]),
  closeHint('closeTips', 'foot', ''),
  group('block_node', fill()),
  group('repeat', { ...fill(), active: false }, [
    resourceBar('resourceBar', { top: 20, center: [0, undefined], justify: 'center' }),
    row('bottom_bar', { bottom: 142, center: [0, undefined], size: [640, 90], gap: 24 }, [
      costButton('sure_btn', '', { kind: 'blue', size: [264, 88] }),
      costButton('open_crystal_btn', '', { kind: 'gold', size: [264, 88] }),
    ]),
    skip,
  ]),
]);
