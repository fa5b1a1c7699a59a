/*
 * Shows the contents of the fish box: its capacity, a grid of slots and a card with details of the
 * chosen fish. Slots and card both rely on `FishIconItemComponent`; in a slot it comes with
 * `fishCell`, while the card carries it on its own root.
 */
import { type NodeSpec, use } from '#engine/prefab/build';
import { FishIconItemComponent } from '#module/fishing/component/FishIconItemComponent';
import { FishingBoxListItemComponent } from '#module/fishing/component/FishingBoxListItemComponent';
import {
  button,
  card,
  emptyView,
  fullPanel,
  GAP,
  INNER,
  look,
  picture,
  skin,
  text,
  wideList,
} from '../../component';
import { fishCell } from '../kit/fishCell';

const CELL_SIDE = 112;
/**
 * Distance from the start of one cell to the start of the next.
 */
const CELL_STEP = CELL_SIDE + GAP;
const COLUMNS = 5;
/**
 * Five cells have four gaps between them, so the last gap is taken off. The grid uses this as its
 * height, which shows five lines at a time.
 */
const GRID_SIDE = COLUMNS * CELL_STEP - GAP;
const GRID_TOP = 168;
const DETAIL_SIDE = 132;

/**
 * The order sets the layers: empty socket, fish, then the selection frame, which is 10 larger than
 * the cell.
 */
const fish: NodeSpec = {
  name: 'fish',
  size: [CELL_SIDE, CELL_SIDE],
  parts: [use(FishingBoxListItemComponent)],
  children: [
    // The empty slot, visible while it holds no fish.
    skin('socket', 'cell_0', { size: [CELL_SIDE, CELL_SIDE] }),
    fishCell('fishIconItem', { side: CELL_SIDE }),
    skin('node_select', 'select', { size: [CELL_SIDE + 10, CELL_SIDE + 10], y: 2, active: false }),
  ],
};

/**
 * 20 + 132 + 16 = 168 from the card's left edge, just right of the large picture. The card's
 * pictures and labels keep the node names that `fishCell` uses, since the same component fills
 * them.
 */
const left = { x: 20 + DETAIL_SIDE + 16 - INNER / 2, align: 'left' } as const;
const details = card(
  'cur_fishIconItem',
  {
    bottom: 134,
    center: [0, undefined],
    size: [INNER, 188],
    parts: [use(FishIconItemComponent, { isOnPaper: true })],
  },
  [
    skin('image_color', 'cell_0', { x: 20 + DETAIL_SIDE / 2 - INNER / 2, size: [DETAIL_SIDE, DETAIL_SIDE] }),
    picture('image_icon', '', { x: 20 + DETAIL_SIDE / 2 - INNER / 2, y: 1, size: [90, 90] }),
    text('label_name', '', { ...left, y: 58, size: [420, 40], fontSize: 28 }),
    text('label_desc', '', { ...left, y: 2, size: [420, 66], fontSize: 22, lineHeight: 31, valign: 'top' }),
    text('lb_gift', '', { ...left, y: -58, size: [420, 36], fontSize: 24, color: look.gain }),
    button('btn_sell', '出 售', { kind: 'gold', size: [160, 84], right: 20, bottom: 18, active: false }),
  ],
);

/**
 * The details card starts 134 from the bottom, 18 above the top of the sell-all button at 32 + 84
 * = 116.
 */
export default fullPanel('fishingBoxAttrView', '鱼缸详情', [
  picture('bowl', 'thing/fish_bowl', { top: 78, left: 34, size: [72, 72] }),
  text('capacity_lb', '', { top: 92, left: 122, size: [220, 50], align: 'left', fontSize: 36 }),
  button('btn_aquarium', '水族馆', { top: 74, right: 32, size: [172, 80], fontSize: 28 }),
  wideList('list_type', {
    cell: fish,
    top: GRID_TOP,
    size: [INNER, GRID_SIDE],
    empty: emptyView('鱼缸还是空的', { icon: 'thing/fish_bowl', hint: '橙色和更好的鱼会搬进来' }),
  }),
  details,
  button('btn_selll_all', '批量出售', { bottom: 32, center: [0, undefined], size: [300, 84] }),
]);
