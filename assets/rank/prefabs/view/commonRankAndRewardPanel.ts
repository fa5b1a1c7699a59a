import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { bookmarks, fullPanel, group } from '../../../component';

// Without a title, as each page has its own.
export default fullPanel(
  'commonRankAndRewardPanel',
  undefined,
  [group('gp_content', { size: [624, 1120], parts: [use(ViewStackComponent)] })],
  { side: bookmarks('tabbar') },
);
