import { RuneHandBookItemComp } from '#module/rune/items/RuneHandBookItemComp';
import { emptyView, fullPanel, wideList } from '../../component';
import { colorTabs } from '../colorTabs';
import { levelChooser } from '../levelChooser';
import { runeRow } from '../runeRow';

export default fullPanel('runeHandBookView', '宝 典', [
  colorTabs({ top: 72 }),
  wideList('runeList', {
    cell: runeRow('rune', RuneHandBookItemComp),
    top: 284,
    bottom: 32,
    empty: emptyView('暂无符文', { icon: 'thing/rune_all' }),
  }),
  levelChooser('levelChooser', 186),
]);
