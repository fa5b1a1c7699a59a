import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { bookmarks, fullPanel, group } from '../../component';

export default fullPanel(
  'friendView',
  '好 友',
  [group('subViewContent', { size: [624, 1120], parts: [use(ViewStackComponent)] })],
  { help: true, side: bookmarks('tabbar') },
);
