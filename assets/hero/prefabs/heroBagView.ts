import { emptyView, page, tabBar, wideList } from '../../component';
import { heroBagCell } from '../heroBagCell';

export default page('heroBagView', '宠 物 库', { close: true, bottom: 32 }, [
  tabBar('filterTabBar', 6, { icon: true, top: 72 }),
  wideList('content', {
    cell: heroBagCell,
    top: 184,
    bottom: 24,
    empty: emptyView('暂无数据', { icon: 'icon/paw-prints', hint: '招募可以获得新的英雄' }),
  }),
]);
