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
  rows,
} from '../../../../component';

export default cover('ActView348EndView', [
  picture('veil', 'kit/veil', { ...fill(), color: '#0e1422', opacity: 190 }),
  rays('rays', { center: [0, 250], size: [1900, 1900], opacity: 90 }),
  group('endPlace', { center: [0, 250], size: [320, 320] }, [
    picture('endChest', 'thing/chest_open', { size: [280, 280] }),
  ]),
  caption('endWords', '', { center: [0, 60], size: [640, 64], fontSize: 44, outline: 4, color: look.gold }),
  group('rewards', { center: [0, -90], size: [700, 180] }, [
    rows('rewardList', {
      size: [640, 180],
      horizontal: true,
      justify: 'center',
      gap: 26,
      cell: itemCell('endReward', { side: 118, named: 'light' }),
    }),
  ]),
  closeHint('closeTips'),
]);
