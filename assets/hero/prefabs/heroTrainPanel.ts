import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { fullPanel, group, heroStage, INNER, smallEntrance, tabBar } from '../../component';

/** Distance from the panel's upper edge to the pages, which follow the stage and the tabs. */
const PAGE_TOP = 596;

export default fullPanel('heroTrainPanel', '培 养', [
  heroStage({ top: 72 }, [
    group('touchChangeNode', { size: [420, 300], y: -10 }),
    smallEntrance('skillBtn', '变身', 'icon/dizzy', { right: 12, bottom: 10, active: false }),
  ]),
  tabBar('tabbar', 4, { top: 496 }),
  group('subViewContent', {
    top: PAGE_TOP,
    center: [0, undefined],
    size: [INNER, 1120 - PAGE_TOP - 32],
    parts: [use(ViewStackComponent)],
  }),
]);
