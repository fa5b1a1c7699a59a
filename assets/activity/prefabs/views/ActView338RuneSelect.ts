import { ActView338RuneShowItemComp } from '#module/exchange/items/ActView338RuneShowItemComp';
import { emptyView, fullPanel, wideList } from '../../../component';
import { colorTabs } from '../../../rune/colorTabs';
import { levelChooser } from '../../../rune/levelChooser';
import { runeRow } from '../../../rune/runeRow';

export default fullPanel('ActView338RuneSelect', '放入符文', [
  colorTabs({ top: 72 }),
  wideList('runeList', {
    cell: runeRow('swapRune', ActView338RuneShowItemComp, true),
    top: 284,
    bottom: 32,
    empty: emptyView('暂无符文', { icon: 'thing/rune_all', hint: '关卡奖杯里藏着符文' }),
  }),
  levelChooser('levelChooser', 186),
]);
