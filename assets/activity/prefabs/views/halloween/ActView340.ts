import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView340Item } from '#module/games/items/ActView340Item';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  boardPage,
  button,
  caption,
  clip,
  fill,
  group,
  iconButton,
  itemCell,
  picture,
  pressable,
  rows,
  sideWays,
  skin,
  text,
} from '../../../../component';

const HEAD_SIZE = [688, 148] as const;
const [STEP_X, STEP_Y, JARS_ACROSS] = [114, 106, 6];
const BOARD_SIZE = [JARS_ACROSS * STEP_X, JARS_ACROSS * STEP_Y] as const;
/**
 * Distance between two layers of jars, and height of the window on them, with room for the mallet above the first row.
 */
const [LAYER_STEP, WINDOW_HEIGHT] = [BOARD_SIZE[1] + 120, BOARD_SIZE[1] + 90];
/** Height of the board's centre, from the screen's centre. */
const BOARD_Y = -78;
const JAR_SIDE = 110;

const jar: NodeSpec = {
  name: 'jarCell',
  size: [STEP_X, STEP_Y],
  parts: [use(ActView340Item)],
  children: [
    picture('jar', '', { size: [JAR_SIDE, JAR_SIDE] }),
    picture('mallet', 'icon/hammer', { size: [84, 84], x: 56, y: -8, anchor: [0.9, 0.1], active: false }),
  ],
};

const grid = (name: string, y: number) =>
  rows(name, { size: BOARD_SIZE, y, cell: jar, grid: true, gap: 0, justify: 'center' });

/** A small thing that has been found, with its count. */
const bubble = skin('NodeFly', 'pill', {
  size: [112, 52],
  active: false,
  children: [
    picture('Icon', '', { size: [42, 42], x: -30 }),
    caption('Label', '', { size: [64, 34], x: 20, fontSize: 24 }),
  ],
});

const head = skin('jarHead', 'card_dark', {
  size: HEAD_SIZE,
  top: BOARD_HEAD,
  center: [0, undefined],
  opacity: 235,
  children: [
    caption('LabelLayer', '', { size: [200, 50], x: -222, y: 38, fontSize: 42, color: '#ffe14d' }),
    caption('LabelLayerType', '', { size: [210, 34], x: -222, y: -4, fontSize: 26 }),
    text('LabelTime', '', { size: [210, 30], x: -222, y: -42, fontSize: 22, color: '#ffe9a8' }),
    picture('prizeGlow', 'kit/glow_gold', { size: [250, 250] }),
    itemCell('IconFinalReward', { side: 124, active: false }),
    {
      name: 'ButtonChoose',
      size: [150, 140],
      parts: pressable(),
      children: [
        picture('swapPlate', 'kit/round', { size: [54, 56], x: 66, y: 46 }),
        picture('swapIcon', 'icon/clockwise-vertical-arrows', { size: [34, 34], x: 66, y: 48 }),
      ],
    },
    iconButton('ButtonAdd', 'kit/cell_0', {
      size: [124, 124],
      pictureSize: [124, 124],
      children: [picture('addMark', 'kit/plus', { size: [56, 56] })],
    }),
    group('specialPlace', { size: [200, 140], x: 226 }, [
      itemCell('IconSpReward', { side: 84, y: 20, tappable: true }),
      caption('specialWords', '特殊奖励', { size: [190, 34], y: -46, fontSize: 24 }),
    ]),
  ],
});

export default boardPage('ActView340', 'dusk', [
  clip('NodeContent', { size: [720, WINDOW_HEIGHT], center: [0, BOARD_Y] }, [
    group('NodeScroll', { size: [BOARD_SIZE[0], LAYER_STEP] }, [
      grid('ListCan', 0),
      grid('ListCanCopy', LAYER_STEP),
    ]),
  ]),
  group('NodeFlyTmp', { size: BOARD_SIZE, center: [0, BOARD_Y] }, [
    group('nextPlace', { active: false }, [
      {
        name: 'ButtonToNext',
        size: [100, 100],
        parts: pressable(),
        children: [
          picture('nextGlow', 'kit/glow_gold', { size: [190, 190] }),
          picture('nextDisc', 'kit/round_gold', { size: [96, 100] }),
          picture('ButtonToNextIcon', 'kit/arrow_down', { size: [54, 54], y: 4 }),
        ],
      },
    ]),
    bubble,
    caption('NewLayer', '', { size: [660, 110], fontSize: 64, outline: 6, color: '#ffe14d', active: false }),
  ]),
  head,
  skin('SpineTip', 'bubble', {
    size: [330, 76],
    top: BOARD_HEAD + HEAD_SIZE[1] + 4,
    center: [190, undefined],
    active: false,
    children: [text('tipWords', '这一层藏着特殊奖励', { size: [300, 40], y: 4, fontSize: 24 })],
  }),
  sideWays([
    ['ButtonHelp', '说明', 'icon/open-book'],
    ['ButtonReward', '奖励', 'icon/wrapped-gift'],
    ['ButtonShop', '集市', 'icon/shopping-cart'],
  ]),
  button('ButtonOneTap', '一键探索', {
    size: [330, 104],
    right: 16,
    bottom: BOARD_FOOT,
    kind: 'gold',
    fontSize: 36,
  }),
  // While jars break by themselves, any touch stops them.
  group(
    'NodeBlock',
    { ...fill([BOARD_HEAD + HEAD_SIZE[1], 0, 0, 0]), active: false, parts: [use(BlockInputEvents)] },
    [
      skin('tipPlate', 'toast', {
        size: [520, 64],
        bottom: 160,
        center: [0, undefined],
        children: [caption('LabelTip', '点击任意位置停止探索', { size: [480, 44], fontSize: 28 })],
      }),
    ],
  ),
]);
