import { costButton } from '../../../../component/costButton';
import { hugPanel } from '../../../../component/hugPanel';
import { itemCell } from '../../../../component/itemCell';
import { hugList } from '../../../../component/itemDetail';
import { look, richText, rows, text } from '../../../../kit';

const WIDTH = 620;

const list = rows('rewardList', {
  size: [WIDTH - 56, 0],
  grid: true,
  justify: 'center',
  gap: 18,
  padding: [4, 0, 8, 0],
  cell: itemCell('cell', { side: 108, tappable: true }),
});

export default hugPanel('commonResetView', { width: WIDTH, title: '重 置', top: 92, gap: 20 }, [
  richText('tipText', '', { maxWidth: WIDTH - 100, fontSize: 26, align: 'center' }),
  text('backTitle', '返还', { size: [WIDTH - 80, 34], color: look.quiet }),
  hugList('rewardWindow', list, 380),
  costButton('btn_confirm', '确定', { kind: 'gold', size: [280, 88] }),
]);
