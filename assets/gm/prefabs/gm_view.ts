import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { fullPanel, group, tabBar } from '../../component';
import { PAGE_SIZE } from '../page';

/** The testers' console. */
export default fullPanel('gm_view', 'GM', [
  tabBar('tabbar', 6, { icon: true, top: 72 }),
  group('pages', { bottom: 32, center: [0, undefined], size: PAGE_SIZE, parts: [use(ViewStackComponent)] }),
]);
