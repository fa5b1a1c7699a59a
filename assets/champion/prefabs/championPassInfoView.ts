import { emptyView, fullPanel, INNER, itemCell, rankRow, rows, skin, text, wideList } from '../../component';

/** The rewards of a floor, and the players who have cleared it. */
export default fullPanel('championPassInfoView', '关卡信息@tower', [
  skin('rewardCard', 'card', {
    top: 72,
    center: [0, undefined],
    size: [INNER, 176],
    children: [
      text('rewardHeading', '挑战奖励', { y: 62, size: [400, 36], fontSize: 24 }),
      rows('reward_list', {
        y: -18,
        size: [560, 104],
        gap: 16,
        horizontal: true,
        justify: 'center',
        cell: itemCell('passReward', { side: 104, tappable: true }),
      }),
    ],
  }),
  text('recordHeading', '挑战记录', { top: 264, center: [0, undefined], size: [400, 36], fontSize: 24 }),
  wideList('info_list', {
    cell: rankRow('passInfo'),
    top: 312,
    bottom: 32,
    empty: emptyView('还没有人通关', { icon: 'icon/trophy', hint: '第一个登上这一层的会是你吗？' }),
  }),
]);
