import { button, emptyView, fullPanel, iconButton, row, text, wideList } from '../../component';
import { personRow } from '../rows';

const BOTTOM_MARGIN = 32;

export default fullPanel('friendPetArrestPanel', '抓捕宠物', [
  wideList('arrestList', {
    cell: personRow('arrestItem', 'gold'),
    top: 76,
    bottom: BOTTOM_MARGIN + 104,
    empty: emptyView('什么都没有哦', { icon: 'icon/paw-prints', hint: '刷新一下试试' }),
  }),
  row('catchesLeft', { bottom: BOTTOM_MARGIN, left: 32, size: [320, 84], justify: 'start', gap: 8 }, [
    text('arrestTimeWords', '剩余抓捕：', { fontSize: 24 }),
    text('arrestTime', '', { fontSize: 28 }),
    iconButton('btn_add', 'kit/plus', { size: [64, 80] }),
  ]),
  button('refreshBtn', '刷 新', {
    kind: 'blue',
    size: [240, 84],
    bottom: BOTTOM_MARGIN,
    right: 32,
    fontSize: 28,
  }),
]);
