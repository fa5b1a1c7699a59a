import { button, hugPanel, itemCell, look, row, rows, text } from '../../component';
import { hugList } from '../../component/itemDetail';

const WIDTH = 620;

const list = rows('rewardList', {
  size: [WIDTH - 56, 0],
  grid: true,
  justify: 'center',
  gap: 16,
  padding: [4, 0, 8, 0],
  cell: itemCell('reward', { side: 108, tappable: true }),
});

export default hugPanel('magicalRebornView', { width: WIDTH, title: '重 生', top: 92 }, [
  text('words', '返还100%养成资源，神器重置为初始状态', { size: [WIDTH - 80, 72], lineHeight: 34 }),
  text('backTitle', '全额', { size: [WIDTH - 80, 34], color: look.quiet }),
  hugList('ScrollView', list, 380),
  row('buttons', { size: [WIDTH - 56, 92], gap: 24 }, [
    button('cancelBtn', '取 消', { size: [230, 84] }),
    button('confirmBtn', '确 定', { kind: 'gold', size: [230, 84] }),
  ]),
]);
