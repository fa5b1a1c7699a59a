import { teamHeroCell } from '../../../canyon/heroCell';
import {
  backdrop,
  closeButton,
  emptyView,
  helpButton,
  ribbon,
  screen,
  skin,
  tabBar,
  wideList,
} from '../../../component';
import { FIELD, formationField } from '../../../component/formationField';

/** Below the title. */
const TOP = 112;

export default screen('guild_war_formation_show_view', [
  backdrop('meadow'),
  formationField('formation', { top: TOP, blockTouch: true }),
  skin('heroes', 'panel', {
    top: TOP + FIELD[1] + 16,
    bottom: 24,
    center: [0, undefined],
    size: [672, 600],
    children: [
      tabBar('filterTabBar', 6, { icon: true, top: 28 }),
      wideList('content', { cell: teamHeroCell, top: 140, bottom: 28, empty: emptyView('暂无数据') }),
    ],
  }),
  ribbon('布 阵', { top: 14 }),
  helpButton('helpBtn', { top: 18, left: 20 }),
  closeButton('closeBtn', { top: 14, right: 16 }),
]);
