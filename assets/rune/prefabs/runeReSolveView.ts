import { RuneHandBookItemComp } from '#module/rune/items/RuneHandBookItemComp';
import { button, itemCell, panel, rows, text } from '../../component';
import { runeRow } from '../runeRow';

export default panel('runeReSolveView', { title: '符文分解', size: [672, 516] }, [
  { ...runeRow('rune', RuneHandBookItemComp), y: 112 },
  text('rewardWords', '分解后可获得', { size: [400, 36], y: 10 }),
  rows('rewardList', {
    cell: itemCell('reward', { side: 96, tappable: true }),
    horizontal: true,
    gap: 12,
    justify: 'center',
    size: [540, 100],
    y: -64,
  }),
  button('btn_decompose', '分解', { kind: 'gold', size: [300, 96], bottom: 28, center: [0, undefined] }),
]);
