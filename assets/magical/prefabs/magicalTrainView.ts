import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { button, fullPanel, group, helpButton, INNER, tabBar } from '../../component';
import { PAGE_HEIGHT } from '../page';

export default fullPanel('magicalTrainView', '培 养', [
  tabBar('tabbar', 3, { top: 72 }),
  group('pageArea', { bottom: 32, center: [0, undefined], size: [INNER, PAGE_HEIGHT] }, [
    group('subViewContent', { size: [INNER, PAGE_HEIGHT], parts: [use(ViewStackComponent)] }),
    // Stands on the stage at the top of every page.
    button('rebornBtn', '重置', { small: true, size: [116, 60], top: 104, right: 16 }),
  ]),
  helpButton('helpBtn'),
]);
