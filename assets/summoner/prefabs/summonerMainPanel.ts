import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { fullPanel, group, INNER, tabBar } from '../../component';

export default fullPanel('summonerMainPanel', '培 养', [
  tabBar('tabbar', 2, { top: 72 }),
  group('subViewContent', {
    top: 168,
    bottom: 32,
    center: [0, undefined],
    size: [INNER, 920],
    parts: [use(ViewStackComponent)],
  }),
]);
