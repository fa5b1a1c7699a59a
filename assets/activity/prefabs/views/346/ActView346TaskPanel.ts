import { button, hugPanel, itemCell, list, richText } from '../../../../component';

const [WIDTH, CELL_SIDE] = [520, 112];

export default hugPanel('ActView346TaskPanel', { width: 600, title: '', titleName: 'lb_title', gap: 26 }, [
  richText('lb_desc', '', { fontSize: 28, maxWidth: WIDTH, align: 'center' }),
  list('list_rewards', {
    size: [WIDTH, CELL_SIDE + 16],
    horizontal: true,
    gap: 16,
    padding: [8, 8, 8, 8],
    cell: itemCell('thing', { side: CELL_SIDE, tappable: true }),
  }),
  button('btn_ope', '', { kind: 'gold', size: [320, 96] }),
]);
