import { itemCell, look, rows, skin, text } from '../../../component';
import { rankPage, rewards, WIDTH } from '../../rankPage';

const HEIGHT = 148;

export default rankPage('commonRankRewardAndTopRewardView', 'top_title_lb', '奖励', [
  skin('topRewards', 'card_sunk', {
    size: [WIDTH, HEIGHT],
    top: 72,
    center: [0, undefined],
    children: [
      text('top_reward_tip_lb', '每次挑战奖励', { size: [500, 32], y: 50, fontSize: 22, color: look.quiet }),
      rows('top_reward_list', {
        size: [540, 96],
        y: -18,
        horizontal: true,
        justify: 'center',
        gap: 8,
        cell: itemCell('thing', { side: 88, tappable: true }),
      }),
    ],
  }),
  ...rewards(72 + HEIGHT + 12),
]);
