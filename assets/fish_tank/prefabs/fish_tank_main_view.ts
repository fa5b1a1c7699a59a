/*
 * The main panel of the fish tank: tabs, the places for fish, and the values of the tank.
 */
import { FishTankFishItem } from '#module/fishTank/items/FishTankFishItem';
import {
  button,
  emptyView,
  fullPanel,
  group,
  INNER,
  look,
  rows,
  tabBar,
  text,
  wideList,
} from '../../component';
import { tankRow, upInfoRow } from '../rows';

/**
 * `unlock_tip_gp` has the size of the whole row and starts inactive, until code shows it for a
 * locked place.
 */
const place = tankRow('fishPlace', FishTankFishItem, [
  text('click_lb', '点击可放入', { x: 20, size: [260, 40], color: look.quiet }),
  button('change_btn', '更换', { x: INNER / 2 - 82, size: [132, 80], fontSize: 28 }),
  group('unlock_tip_gp', { size: [INNER, 124], active: false }, [
    text('unlock_tip', '鱼缸达到10级开启', { size: [400, 40], color: look.quiet }),
  ]),
]);

/**
 * Both lists start at 168 and share the same area, so they are alternatives rather than
 * neighbours.
 */
export default fullPanel('fishTankMainView', '鱼 缸', [
  tabBar('fish_tab_bar', 1, { top: 72, size: [194, 80] }),
  rows('fish_up_info_list', { cell: upInfoRow(), top: 168, center: [0, undefined], size: [INNER, 160] }),
  wideList('fish_list', {
    cell: place,
    top: 168,
    bottom: 140,
    empty: emptyView('还没有鱼', { icon: 'thing/fish_bowl' }),
  }),
  button('back_btn', '返 回', { bottom: 32, center: [0, undefined], size: [300, 88] }),
]);
