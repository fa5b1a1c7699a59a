import { use } from '#engine/prefab/build';
import { GARDEN_STEP } from '#module/maze_board/gardenCells';
import { ActView356Item } from '#module/maze_board/items/ActView356Item';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  boardPage,
  button,
  caption,
  drawButtons,
  group,
  ladder,
  look,
  model,
  picture,
  row,
  rows,
  sideWays,
  skin,
  text,
} from '../../../component';

const [CELL_SIZE, CELLS_ACROSS] = [[104, 106], 6] as const;
const GARDEN_SIDE = CELLS_ACROSS * GARDEN_STEP;

const cell = group('gardenCell', { size: CELL_SIZE, parts: [use(ActView356Item)] }, [
  skin('itemBg', 'bed', { size: CELL_SIZE }),
  picture('itemIcon', '', { size: [64, 64], y: 8 }),
  picture('itemRunner', '', { size: [72, 72], y: 6 }),
  picture('itemArrow', 'kit/arrow_next', { size: [30, 24] }),
  caption('itemRewardNum', '', { size: [96, 30], y: -28, fontSize: 24 }),
  caption('itemRewardReceivedTips', '已获得', { size: [98, 28], y: -30, fontSize: 22 }),
]);

/** A pool of nodes that are reused for short effects. */
const pool = (name: string, count: number, source: string, side: number) =>
  group(
    name,
    {},
    Array.from({ length: count }, (_, i) =>
      picture(`${name}${i}`, source, { size: [side, side], active: false }),
    ),
  );

export default boardPage('ActView356', 'meadow', [
  ladder('gardenChests', 4, { top: BOARD_HEAD, left: 16, size: [584, 164] }),
  sideWays([['btn_help', '说明', 'icon/open-book']], { right: 4, top: BOARD_HEAD + 32 }),
  group('garden', { size: [GARDEN_SIDE, GARDEN_SIDE], y: -102 }, [
    rows('itemList', {
      size: [GARDEN_SIDE, GARDEN_SIDE],
      cell,
      grid: true,
      justify: 'center',
      gap: [GARDEN_STEP - CELL_SIZE[0], GARDEN_STEP - CELL_SIZE[1]],
    }),
    pool('itemEffectParent', 16, 'kit/glow_gold', 190),
    pool('runnerEffectParent', 10, '', 84),
    pool('flyEffectParent', 10, 'icon/glowing-star', 76),
    picture('flyEndEffect', 'kit/glow_gold', { size: [260, 260], active: false }),
  ]),
  skin('gardenClock', 'pill', {
    size: [260, 42],
    left: 54,
    bottom: BOARD_FOOT + 114,
    children: [
      row('clockRow', { size: [250, 34], gap: 6 }, [
        text('timeTxt', '', { fontSize: 22, color: '#ffe9a8' }),
        text('timeWords', '后结束', { fontSize: 22, color: look.paper }),
      ]),
    ],
  }),
  drawButtons(['onceBtn', '栽培一次'], ['tenBtn', '栽培十次']),
  button('resetBtn', '重置', {
    kind: 'gold',
    size: [400, 104],
    bottom: BOARD_FOOT,
    center: [0, undefined],
    active: false,
  }),
  model('resetEffect', '', { active: false }),
]);
