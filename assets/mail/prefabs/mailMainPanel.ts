import { button, emptyView, fullPanel, letterRow, richText, wideList } from '../../component';

const FOOT = 32;

export default fullPanel('mailMainPanel', '邮 件', [
  richText('lb_capacity', '', { top: 74, center: [0, undefined], anchor: [0.5, 0.5], fontSize: 22 }),
  wideList('list_item', {
    cell: letterRow('mailItem'),
    top: 116,
    bottom: FOOT + 100,
    empty: emptyView('信箱是空的', { icon: 'thing/letter_open', hint: '奖励和朋友的来信都会送到这里' }),
  }),
  button('btn_deleteAll', '一键删除', {
    kind: 'coral',
    size: [220, 84],
    bottom: FOOT,
    left: 32,
    fontSize: 28,
  }),
  button('btn_getAll', '一键领读', { kind: 'gold', size: [376, 92], bottom: FOOT - 4, right: 32 }),
]);
