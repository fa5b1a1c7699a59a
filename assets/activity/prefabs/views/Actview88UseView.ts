import { button, chooser, hugPanel, itemCell, look, resourceBar, rows, text } from '../../../component';

const WIDTH = 540;
const things = (name: string, side: number) =>
  rows(name, {
    cell: itemCell('thing', { side, tappable: true }),
    horizontal: true,
    justify: 'center',
    gap: 12,
    size: [WIDTH, side],
  });

export default hugPanel('actview88UseView', { width: 600, title: '兑换', titleName: 'bulkTitle' }, [
  resourceBar('resourceBar', { size: [WIDTH, 50], justify: 'center' }),
  things('bulkRewards', 120),
  text('bulkCostWords', '兑换消耗', { size: [WIDTH, 32], fontSize: 22, color: look.quiet }),
  things('bulkCosts', 88),
  text('bulkLimit', '', { size: [WIDTH, 32], fontSize: 22, color: look.quiet }),
  chooser(),
  button('btn_buy', '兑换', { kind: 'gold', size: [320, 92] }),
]);
