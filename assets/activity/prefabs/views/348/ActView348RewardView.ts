import { use } from '#engine/prefab/build';
import { ActView348RewItemComp } from '#module/maze_board/items/ActView348RewItemComp';
import {
  fullPanel,
  group,
  INNER,
  itemCell,
  picture,
  rows,
  skin,
  text,
  wideList,
} from '../../../../component';

const HEIGHT = 124;

const chapter = group('chapter', { size: [INNER, HEIGHT], parts: [use(ActView348RewItemComp)] }, [
  skin('ground', 'card', { size: [INNER, HEIGHT] }),
  text('rank', '', { size: [150, 44], x: 96 - INNER / 2, fontSize: 28 }),
  rows('rewList', {
    size: [330, 96],
    x: 44,
    horizontal: true,
    gap: 12,
    cell: itemCell('mazeReward', { side: 96, tappable: true }),
  }),
  picture('tick', 'kit/tick', { size: [52, 52], x: INNER / 2 - 44 }),
]);

export default fullPanel('ActView348RewardView', '章节奖励', [
  wideList('list', { cell: chapter, top: 72, bottom: 32 }),
]);
