import { backdrop } from '../../../component/frames';
import { resourceBar } from '../../../component/resourceBar';
import { caption, group, picture, screen, skin } from '../../../kit';

export default screen('hangupView', [
  backdrop('meadow', -40, [1600, 2000]),
  group('head', { top: 14, left: 16, size: [300, 104] }, [
    skin('headBack', 'cell_4', { size: [88, 88], x: -106 }),
    picture('headIcon', 'icon/fox', { size: [66, 66], x: -106, y: 4 }),
    caption('playerLevel', '', { x: -106, y: -38, size: [86, 28], fontSize: 20 }),
    caption('playerName', '', { x: 46, y: 22, size: [190, 36], align: 'left', fontSize: 26 }),
    skin('fightPill', 'pill', {
      size: [150, 36],
      x: 26,
      y: -18,
      children: [
        picture('fightIcon', 'icon/flexed-biceps', { size: [30, 30], x: -54 }),
        caption('fightCap', '', { x: 14, size: [100, 30], fontSize: 22, color: '#ffe14d' }),
      ],
    }),
  ]),
  resourceBar('resourceBar', { top: 24, right: 16, size: [380, 52] }),
]);
