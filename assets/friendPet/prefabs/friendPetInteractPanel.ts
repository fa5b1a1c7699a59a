import { TreatItem } from '#module/friend/items/TreatItem';
import { costButton, group, itemCell, panel, picture, richText, rows, skin, tabBar } from '../../component';

const INNER = 576;
const BUBBLE_COLOR = '#5f4632';

export default panel('friendPetInteractPanel', { title: '互 动', size: [640, 640] }, [
  tabBar('tabbar', 3, { top: 72, size: [INNER, 80] }),
  skin('playStage', 'stage', {
    top: 172,
    center: [0, undefined],
    size: [INNER, 290],
    children: [
      picture('partnerShadow', 'kit/shadow', { size: [170, 40], x: -190, y: -98 }),
      picture('partnerFace', '', { size: [140, 140], x: -190, y: -34 }),
      picture('partnerHelmet', 'thing/pet_helmet', { size: [116, 64], x: -190, y: 32 }),
      picture('partnerCrown', 'icon/crown', { size: [84, 84], x: -166, y: 48, angle: -12 }),
      picture('toolImg', '', { size: [84, 84], x: -112, y: -66, angle: 8 }),
      skin('tipsBg', 'speech', {
        size: [360, 128],
        x: 92,
        y: 62,
        color: BUBBLE_COLOR,
        children: [richText('interactTips', '', { fontSize: 20, lineHeight: 30, align: 'center' })],
      }),
      rows('rewardList', {
        cell: itemCell('reward', { side: 80, tappable: true, component: TreatItem }),
        horizontal: true,
        justify: 'center',
        gap: 10,
        size: [360, 84],
        x: 92,
        y: -70,
      }),
    ],
  }),
  group('foot', { bottom: 36, center: [0, undefined], size: [400, 104] }, [
    costButton('interactBtn', '', { size: [400, 104], kind: 'gold' }),
  ]),
]);
