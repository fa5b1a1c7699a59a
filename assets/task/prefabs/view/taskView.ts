import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { bookmarks, fullPanel, group } from '../../../component';
import { PAGE } from '../../taskItem';

export default fullPanel(
  'taskView',
  '每日任务',
  [
    group('gp_content', {
      top: 72,
      center: [0, undefined],
      size: PAGE,
      parts: [use(ViewStackComponent)],
    }),
  ],
  { side: bookmarks('bottomTabbar') },
);
