import {
  EVENT_BODY,
  EVENT_FOOT,
  emptyView,
  eventPage,
  INNER,
  look,
  picture,
  row,
  skin,
  tabBar,
  text,
  wideList,
} from '../../../component';
import { lookedAtOffer } from '../../shops';

const TABS_HEIGHT = 92;

export default eventPage(
  'ActView38',
  [
    tabBar('tabBar_actview', 2, { top: EVENT_BODY, size: [INNER, 80] }),
    wideList('list', {
      cell: lookedAtOffer(),
      top: EVENT_BODY + TABS_HEIGHT,
      bottom: EVENT_FOOT,
      empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
    }),
  ],
  [
    skin('tokenPill', 'pill', {
      size: [200, 46],
      x: 200,
      y: -56,
      children: [
        row('tokenRow', { size: [190, 42], gap: 8 }, [
          picture('sp_cost_icon', '', { size: [36, 36] }),
          text('lb_cost_num', '', { fontSize: 28, color: look.paper }),
        ]),
      ],
    }),
  ],
);
