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
import { FIELD, formationField } from '../../../component/formationField';

/** Below the title. */
const TOP = 112;
/** One row of heroes below the classes. */
const [BOTTOM, HEIGHT] = [24, 276];

export default screen('guild_war_formation_show_view', [
  backdrop('meadow'),
  group('room', { top: TOP, bottom: BOTTOM + HEIGHT, center: [0, undefined], size: FIELD }, [
    formationField('formation', { center: [0, 0], blockTouch: true }),
  ]),
  skin('heroes', 'panel', {
    bottom: BOTTOM,
    center: [0, undefined],
    size: [672, HEIGHT],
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
