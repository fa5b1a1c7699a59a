import { EVENT_BODY, EVENT_FOOT, emptyView, eventPage, wideList } from '../../../component';
import { offerCell } from '../../shops';

export default eventPage('ActView3028', [
  wideList('list', {
    cell: offerCell(),
    top: EVENT_BODY,
    bottom: EVENT_FOOT,
    empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
  }),
]);
