import { MagicalSelectPanelItem } from '#module/magical/items/MagicalSelectPanelItem';
import { emptyView, fullPanel, gearRow, wideList } from '../../component';

export default fullPanel('magicalSelectView', '神器选择', [
  wideList('ScrollView', {
    cell: gearRow('magical', MagicalSelectPanelItem, '穿 戴'),
    top: 76,
    bottom: 32,
    empty: emptyView('暂无神器', { icon: 'icon/crystal-ball', hint: '关卡奖杯里藏着神器' }),
  }),
]);
