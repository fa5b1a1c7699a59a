import {
  backdrop,
  button,
  caption,
  closeButton,
  emptyView,
  group,
  helpButton,
  look,
  picture,
  ribbon,
  rows,
  screen,
  skin,
  tabBar,
  text,
  wideList,
} from '../../component';
import { formationField } from '../../component/formationField';
import { heroCandidate } from '../../hero/heroCandidate';
import { teamTab } from '../teamTab';

export default screen('heroFormationView', [
  backdrop('meadow'),
  ribbon('布 阵', { top: 14 }),
  helpButton('btn_help', { top: 14, left: 20 }),
  closeButton('btn_close', { top: 14, right: 16 }),
  rows('multiTeamList', {
    cell: teamTab,
    horizontal: true,
    gap: 8,
    justify: 'center',
    top: 112,
    center: [0, undefined],
    size: [696, 80],
  }),
  skin('middle', 'panel', {
    size: [672, 600],
    center: [0, undefined],
    top: 600,
    bottom: 20,
    children: [
      tabBar('filterTabBar', 6, { icon: true, top: 24 }),
      text('longClickTipsLabel', '[长按已上阵英雄查看穿戴信息]', {
        top: 124,
        center: [0, undefined],
        size: [608, 30],
        fontSize: 20,
        color: look.quiet,
      }),
      wideList('content', { cell: heroCandidate, top: 140, bottom: 24, empty: emptyView('暂无数据') }),
    ],
  }),
  // Drawn over the list, from which the player drags heroes to the field.
  formationField('formation', { asks: true, top: 104 }),
  group('fightGroup', { top: 104, right: 20, size: [150, 200] }, [
    skin('fightBg', 'pill', {
      size: [150, 46],
      y: 56,
      children: [
        picture('fightIcon', 'icon/flexed-biceps', { size: [32, 32], x: -52 }),
        caption('fightNum', '', { size: [104, 36], x: 16, color: look.gold, fontSize: 23 }),
      ],
    }),
    button('useFormationBtn', '使 用', { kind: 'gold', small: true, y: -20 }),
  ]),
]);
