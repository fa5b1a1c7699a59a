import { RuneShowItemComp } from '#module/rune/items/RuneShowItemComp';
import { emptyView, fullPanel, wideList } from '../../component';
import { levelChooser } from '../levelChooser';
import { runeRow } from '../runeRow';

export default fullPanel('runeSelectView', '放入符文', [
  wideList('runeList', {
    cell: runeRow('rune', RuneShowItemComp, true),
    top: 172,
    bottom: 32,
    empty: emptyView('暂无符文', { icon: 'thing/rune_all', hint: '关卡奖杯里藏着符文' }),
  }),
  levelChooser('levelChooser', 76),
]);
