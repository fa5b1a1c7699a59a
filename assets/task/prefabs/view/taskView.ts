import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { bookmarks, fullPanel, group } from '../../../component';
import { PAGE_SIZE } from '../../taskItem';

export default fullPanel(
  'taskView',
  '每日任务',
  [
    group('gp_content', {
      top: 72,
      center: [0, undefined],
      size: PAGE_SIZE,
      parts: [use(ViewStackComponent)],
    }),
  ],
  { side: bookmarks('bottomTabbar') },
);
