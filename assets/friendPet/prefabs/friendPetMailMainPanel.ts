import { button, emptyView, fullPanel, letterRow, richText, wideList } from '../../component';

const FOOT = 32;

export default fullPanel('friendPetMailMainPanel', '记 录', [
  richText('lb_capacity', '', { top: 74, center: [0, undefined], anchor: [0.5, 0.5], fontSize: 22 }),
  wideList('list_item', {
    cell: letterRow('mailItem'),
    top: 116,
    bottom: FOOT + 100,
    empty: emptyView('信箱是空的', { icon: 'thing/letter_open', hint: '谁来抓过你，这里都会写信告诉你' }),
  }),
  button('btn_deleteAll', '一键删除', {
    ...{ kind: 'coral', size: [220, 84], bottom: FOOT, left: 32, fontSize: 28 },
  }),
  button('btn_getAll', '一键已读', { kind: 'gold', size: [376, 92], bottom: FOOT - 4, right: 32 }),
]);
