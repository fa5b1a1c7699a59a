import { SeasonArenaChallengeItem } from '#module/season_arena/components/SeasonArenaChallengeItem';
import { itemCell, look, resourceBar, rows, text } from '../../../component';
import { arenaPage, ownWords } from '../../arenaParts';

const page = arenaPage('local_season_arena_sub_view', '竞技场', SeasonArenaChallengeItem, [
  ...ownWords('my_ranking_lb', 'my_integral_lb', 'my_power_lb'),
  text('serverArenaOpenRank', '', {
    x: -286,
    y: -46,
    size: [390, 32],
    align: 'left',
    fontSize: look.type.small,
  }),
  text('dayWords', '每日结算', { x: 200, y: 54, size: [190, 28], fontSize: look.type.small }),
  rows('dayRewards', {
    x: 200,
    y: -14,
    size: [180, 84],
    gap: 10,
    horizontal: true,
    justify: 'center',
    cell: itemCell('dayReward', { side: 84, tappable: true }),
  }),
]);

/** The tickets stand above the panel, where all screens show what the player owns. */
export default {
  ...page,
  children: [...(page.children ?? []), resourceBar('resourceBar', { top: -94, right: 6, size: [300, 52] })],
};
