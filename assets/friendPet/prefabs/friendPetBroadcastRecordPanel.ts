import { card, emptyView, fullPanel, INNER, look, playerHead, text, wideList } from '../../component';
import { newsRow } from '../rows';

const HALF_WIDTH = INNER / 2;
const right = {
  anchor: [1, 0.5],
  align: 'right',
  x: HALF_WIDTH - 24,
  size: [250, 32],
  fontSize: 22,
} as const;

export default fullPanel('friendPetBroadcastRecordPanel', '宠物@news', [
  card('own', { top: 76, center: [0, undefined], size: [INNER, 116] }, [
    playerHead('playerHeadSelf', { size: [88, 88], x: 62 - HALF_WIDTH }),
    text('playerName', '', { align: 'left', x: 120 - HALF_WIDTH, y: 20, size: [210, 36], fontSize: 26 }),
    text('playerFight', '', {
      align: 'left',
      x: 120 - HALF_WIDTH,
      y: -22,
      size: [210, 30],
      fontSize: 20,
      color: look.quiet,
    }),
    text('commendMyTimes', '', { ...right, y: 20 }),
    text('commendOtherTimes', '', { ...right, y: -22 }),
  ]),
  wideList('recordList', {
    cell: newsRow(),
    top: 208,
    bottom: 32,
    empty: emptyView('还没有动态', { icon: 'icon/megaphone' }),
  }),
]);
