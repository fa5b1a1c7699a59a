/*
 * A panel for choosing a fish: a hint, a list of tank rows with a choose button in each, and
 * buttons to go back or confirm.
 */
import { FishTankChooseFishItem } from '#module/fishTank/items/FishTankChooseFishItem';
import { button, emptyView, fullPanel, INNER, look, share, text, wideList } from '../../component';
import { tankRow } from '../rows';

/**
 * The button's right edge lies 82 - 66 = 16 inside the row.
 */
const choice = tankRow('fishChoice', FishTankChooseFishItem, [
  button('choose_btn', '选 择', { x: INNER / 2 - 82, size: [132, 80], fontSize: 28 }),
]);

/**
 * The list stops at 140, 20 above the buttons, which end at 120.
 */
export default fullPanel('fishTankChooseFishView', '神鱼选择', [
  text('tip_lb', '', { top: 76, center: [0, undefined], size: [INNER, 40], color: look.quiet }),
  wideList('fish_list', {
    cell: choice,
    top: 128,
    bottom: 140,
    empty: emptyView('还没有鱼', { icon: 'thing/fish_bowl' }),
  }),
  button('backBtn', '返 回', { bottom: 32, left: 32, size: [share(2), 88] }),
  button('comfirm_btn', '确 定', { bottom: 32, right: 32, size: [share(2), 88], kind: 'gold' }),
]);
