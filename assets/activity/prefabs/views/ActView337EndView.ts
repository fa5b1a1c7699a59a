import {
  caption,
  closeHint,
  cover,
  fill,
  group,
  itemCell,
  look,
  picture,
  rays,
  row,
  rows,
} from '../../../component';

export default cover('ActView337EndView', [
  picture('veil', 'kit/veil', { ...fill(), color: '#0e1422', opacity: 215 }),
  rays('rays', { center: [0, 250], size: [1900, 1900], opacity: 90 }),
  caption('endWords', '本局成绩', { center: [0, 400], size: [500, 60], fontSize: 42 }),
  row('endRow', { center: [0, 250], size: [700, 300], gap: 16 }, [
    caption('endNum', '', { fontSize: 210, outline: 12, color: look.gold }),
    caption('endUnit', '', { fontSize: 64, outline: 6, color: look.gold }),
  ]),
  group('rewards', { center: [0, -40], size: [700, 400] }, [
    caption('rewardWords', '奖 励', { size: [300, 50], y: 100, fontSize: 36, outline: 3 }),
    rows('rewardList', {
      size: [640, 400],
      y: -160,
      grid: true,
      justify: 'center',
      gap: [26, 66],
      cell: itemCell('endReward', { side: 118, named: 'light' }),
    }),
  ]),
  closeHint('closeTips'),
]);
