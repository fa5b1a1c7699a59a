import { teamHeroCell } from '../../../canyon/heroCell';
import {
  backdrop,
  closeButton,
  group,
  helpButton,
  INNER,
  ribbon,
  screen,
  skin,
  tabBar,
  wideList,
} from '../../../component';
import { FIELD_SIZE, formationField } from '../../../component/formationField';

/** Distance from the window's upper edge to the field, below the title. */
const FIELD_TOP = 112;
/** Bottom margin and height of the panel, which shows one row of heroes below its tabs. */
const [PANEL_BOTTOM, PANEL_HEIGHT] = [24, 276];

export default screen('guild_war_formation_show_view', [
  backdrop('meadow'),
  group(
    'room',
    { top: FIELD_TOP, bottom: PANEL_BOTTOM + PANEL_HEIGHT, center: [0, undefined], size: FIELD_SIZE },
    [formationField('formation', { center: [0, 0], blockTouch: true })],
  ),
  skin('heroes', 'panel', {
    bottom: PANEL_BOTTOM,
    center: [0, undefined],
    size: [672, PANEL_HEIGHT],
    children: [
      tabBar('filterTabBar', 6, { icon: true, top: 28 }),
      wideList('content', {
        cell: teamHeroCell,
        top: 136,
        bottom: 28,
        size: [INNER, 112],
        empty: '暂无数据',
      }),
    ],
  }),
  ribbon('布 阵', { top: 14 }),
  helpButton('helpBtn', { top: 18, left: 20 }),
  closeButton('closeBtn', { top: 14, right: 16 }),
]);
