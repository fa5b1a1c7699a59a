import { button, emptyView, fullPanel, wideList } from '../../component';
import { personRow } from '../../friendPet/rows';

const BOTTOM_MARGIN = 32;

export default fullPanel('friendPetFetchPanel', '征服宠物', [
  wideList('list', {
    cell: personRow('fetchItem', 'gold'),
    top: 76,
    bottom: BOTTOM_MARGIN + 104,
    empty: emptyView('什么都没有哦', { icon: 'icon/paw-prints', hint: '刷新一下试试' }),
  }),
  button('btn_refresh', '刷 新', {
    kind: 'gold',
    size: [300, 84],
    bottom: BOTTOM_MARGIN,
    center: [0, undefined],
    fontSize: 28,
  }),
]);
