import { ServerArenaSubViewChallengeItem } from '#module/serverArena/items/ServerArenaSubViewChallengeItem';
import { button, look, text, triesPill } from '../../../component';
import { arenaPage, ownWords } from '../../../season_arena/arenaParts';

export default arenaPage('serverArenaSubView', '跨服竞技场', ServerArenaSubViewChallengeItem, [
  ...ownWords('myRank', 'myScore', 'myFight'),
  text('weekWords', '', {
    x: -286,
    y: -46,
    size: [390, 32],
    align: 'left',
    fontSize: look.type.small,
    color: '#8a5c35',
  }),
  triesPill(
    { icon: 'challengeIcon', count: 'curChallengeNum', add: 'addChallengeTimesBtn' },
    { x: 200, y: 38 },
  ),
  button('kingArenaBtn', '王者之巅', {
    x: 200,
    y: -32,
    kind: 'purple',
    small: true,
    icon: 'icon/crown',
    size: [186, 64],
  }),
]);
