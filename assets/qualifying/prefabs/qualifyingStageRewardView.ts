import { type NodeSpec, use } from '#engine/prefab/build';
import { QualifyingAchieveRewardViewItem } from '#module/qualifying/items/QualifyingAchieveRewardViewItem';
import { button, fullPanel, INNER, itemCell, leagueBadge, rows, skin, text, wideList } from '../../component';

const HEIGHT = 130;

/** The reward for reaching a league for the first time. */
const row: NodeSpec = {
  name: 'league',
  size: [INNER, HEIGHT],
  parts: [use(QualifyingAchieveRewardViewItem)],
  children: [
    skin('bgImg', 'card', { size: [INNER, HEIGHT] }),
    leagueBadge('stageNode', { x: -236, size: [104, 104], plain: true }),
    text('stageName', '', { x: -134, size: [100, 40], fontSize: 24 }),
    rows('rewardList', {
      x: 24,
      size: [218, 88],
      gap: 7,
      horizontal: true,
      justify: 'center',
      cell: itemCell('leagueReward', { side: 64, tappable: true }),
    }),
    button('getBtn', '领取', { x: 218, kind: 'gold', size: [132, 80], fontSize: 26 }),
  ],
};

export default fullPanel('qualifyingStageRewardView', '段位奖励', [
  wideList('leagueList', { cell: row, top: 72, bottom: 32 }),
]);
