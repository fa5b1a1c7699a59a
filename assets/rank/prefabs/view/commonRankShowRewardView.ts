import { use } from '#engine/prefab/build';
import { RankShowRewardItem } from '#module/rank/items/RankShowRewardItem';
import { emptyView, group, look, picture, skin, text, wideList } from '../../../component';
import { itemList, rankPage, WIDTH } from '../../rankPage';

const row = group('target', { size: [WIDTH, 124], parts: [use(RankShowRewardItem)] }, [
  skin('ground', 'card', { size: [WIDTH, 124] }),
  text('lb_desc', '', { size: [176, 84], x: 108 - WIDTH / 2, fontSize: 22 }),
  itemList('rewards', { size: [330, 96], x: 66 }),
  picture('tick', 'kit/tick', { size: [44, 44], x: WIDTH / 2 - 34 }),
]);
const heading = { fontSize: 22, color: look.quiet } as const;

export default rankPage('commonRankShowRewardView', 'top_title_lb', '奖励详情', [
  text('title_01', '成就', { ...heading, size: [176, 36], x: 108 - WIDTH / 2, top: 68 }),
  text('title_02', '奖励', { ...heading, size: [330, 36], x: 66, top: 68 }),
  wideList('content', { cell: row, top: 112, bottom: 32, empty: emptyView('暂无奖励') }),
]);
