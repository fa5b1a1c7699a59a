/*
 * Announces an upgrade of the tank with a list of values before and after.
 */
import { panel, picture, rows } from '../../component';
import { upInfoRow } from '../rows';

/**
 * Leaves 40 on either side of the panel's 600.
 */
const WIDTH = 520;

/**
 * The list has room for four rows of 46, which take 184 of its 190.
 */
export default panel('fishTankUpgradeResultView', { title: '升级成功', size: [600, 420] }, [
  picture('bowl', 'thing/fish_bowl', { top: 70, center: [0, undefined], size: [110, 110] }),
  rows('fish_up_info_list', {
    cell: upInfoRow(WIDTH),
    top: 200,
    center: [0, undefined],
    size: [WIDTH, 190],
  }),
]);
