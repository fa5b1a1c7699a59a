import { button, emptyView, hugPanel, INNER, look, skin, tabBar, text, wideList } from '../../component';
import { guards } from '../guards';
import { teamHeroCell } from '../heroCell';
import { nextBoss } from '../nextBoss';

/** Chooses the team. Once a round has begun, only the heroes' places can change. */
export default hugPanel('canyonFormationView', { width: 672, title: '布 阵', gap: 14 }, [
  guards('team', { size: [INNER, 264] }),
  skin('bossCard', 'card', {
    size: [INNER, 132],
    children: [
      text('bossWhen', '', { x: -200, y: 18, size: [180, 40], fontSize: 26 }),
      text('bossWave', '', { x: -200, y: -22, size: [180, 34], fontSize: 22, color: look.quiet }),
      nextBoss('nextBoss', { x: 122 }),
    ],
  }),
  tabBar('filterTabBar', 6, { icon: true }),
  wideList('heroList', { cell: teamHeroCell, size: [INNER, 298], empty: emptyView('还没有英雄') }),
  text('hint', '', { size: [INNER, 34], fontSize: 22, color: look.quiet }),
  button('btn_go', '开始守卫', { kind: 'gold', size: [400, 100], fontSize: 34 }),
]);
