import { ToyChoiceItem } from '#module/hero_artifact/items/ToyChoiceItem';
import { emptyView, fullPanel, gearRow, wideList } from '../../component';

export default fullPanel('toySelectView', '玩具选择', [
  wideList('toyList', {
    cell: gearRow('toy', ToyChoiceItem, '穿 戴'),
    top: 76,
    bottom: 32,
    empty: emptyView('暂无玩具', { icon: 'icon/teddy-bear', hint: '玩具机里可以做出新玩具' }),
  }),
]);
