import { MagicalSelectPanelItem } from '#module/magical/items/MagicalSelectPanelItem';
import { emptyView, fullPanel, wideList } from '../../component';
import { magicalRow } from '../magicalRow';

export default fullPanel('magicalSelectView', '神器选择', [
  wideList('ScrollView', {
    ...{ cell: magicalRow('magical', MagicalSelectPanelItem, '穿 戴'), top: 76, bottom: 32 },
    empty: emptyView('暂无神器', { icon: 'icon/crystal-ball', hint: '关卡奖杯里藏着神器' }),
  }),
]);
