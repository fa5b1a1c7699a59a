import { emptyView, picture, rankRow, wideList } from '../../../component';
import { rankPage, WIDTH } from '../../rankPage';

const ownRow = rankRow('selfRank', true, WIDTH);

export default rankPage('commonRankSubView', 'titleLb', '排行榜', [
  wideList('content', {
    cell: rankRow('rank', false, WIDTH),
    top: 72,
    bottom: 152,
    empty: emptyView('还没有人上榜', { icon: 'icon/trophy' }),
  }),
  { ...ownRow, widget: { bottom: 32, horizontalCenter: 0 } },
  // On the ribbon's corner, as titles differ in length.
  picture('title_img', '', { size: [56, 56], x: -184, y: 570 }),
]);
