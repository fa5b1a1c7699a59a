import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { bookmarks, fullPanel, group } from '../../../component';

// The pages bring their titles.
export default fullPanel(
  'commonRankAndRewardPanel',
  undefined,
  [group('gp_content', { size: [624, 1120], parts: [use(ViewStackComponent)] })],
  { side: bookmarks('tabbar') },
);
