import { MagicalUpStarItemSelectPanelItem } from '#module/magical/items/MagicalUpStarItemSelectPanelItem';
import { button, emptyView, fullPanel, gearRow, text, wideList } from '../../component';

export default fullPanel('magicalUpStarItemSelectView', '神器选择', [
  wideList('ScrollView', {
    cell: gearRow('magical', MagicalUpStarItemSelectPanelItem, '选 择'),
    top: 76,
    bottom: 176,
    empty: emptyView('暂无神器', { icon: 'icon/crystal-ball', hint: '关卡奖杯里藏着神器' }),
  }),
  text('numTxt', '', { size: [500, 36], bottom: 132, center: [0, undefined] }),
  button('confirmBtn', '确 定', { kind: 'gold', size: [300, 88], bottom: 32, center: [0, undefined] }),
]);
