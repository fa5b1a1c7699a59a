import { type NodeSpec, use } from '#engine/prefab/build';
import { GMSwitchLanguageItem } from '#module/gm/items/GMSwitchLanguageItem';
import { button, panel, picture, skin, text, wideList } from '../../component';

const [WIDTH, ROW_HEIGHT, GAP] = [536, 100, 12];

const row: NodeSpec = {
  name: 'GMSwitchLanguageItem',
  size: [WIDTH, ROW_HEIGHT],
  parts: [use(GMSwitchLanguageItem)],
  children: [
    skin('bg', 'card', { size: [WIDTH, ROW_HEIGHT] }),
    picture('cur_flag', 'kit/tick', { x: -224, size: [52, 52] }),
    text('lang_lb', '', { x: -180, size: [270, 40], align: 'left', fontSize: 28 }),
    button('switch_btn', '切换', { x: 178, size: [140, 72], small: true }),
  ],
};

/** Switches the client's language. */
export default panel('gm_switch_language', { title: '切换语言', size: [600, 4 * (ROW_HEIGHT + GAP) + 92] }, [
  wideList('lang_list', { cell: row, size: [WIDTH, 0], top: 72, bottom: 32 }),
]);
