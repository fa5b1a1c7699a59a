import { itemCell } from '../../../../component/itemCell';
import { hugList } from '../../../../component/itemDetail';
import { caption, closeHint, column, group, model, number, picture, rays, row, rows } from '../../../../kit';

const list = rows('rewardList', {
  size: [560, 0],
  grid: true,
  justify: 'center',
  gap: 22,
  padding: [4, 0, 10, 0],
  cell: itemCell('cell', { side: 112, plus: true, tappable: true }),
});

export default column('playerLevelUpPanel', { size: [720, 0], hugs: true, gap: 16 }, [
  group('titlePlace', { size: [720, 150] }, [
    rays('rays', { size: [1200, 1200], opacity: 130 }),
    model('titleEffect'),
  ]),
  row('levels', { size: [560, 110], gap: 30 }, [
    caption('oldLevel', '', { fontSize: 60, color: '#d5dbe6', outline: 4 }),
    picture('arrow', 'kit/arrow_next', { size: [60, 48] }),
    number('newLevel', { fontSize: 92, color: '#ffe14d', outline: 5 }),
  ]),
  column('reward_gp', { size: [620, 0], hugs: true, gap: 8 }, [
    caption('rewardTitle', '升级奖励', { size: [500, 36], color: '#ffe9b8' }),
    hugList('rewardWindow', list, 300),
  ]),
  closeHint('closeTips', {}),
]);
