import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView348ItemComp } from '#module/maze_board/items/ActView348ItemComp';
import { COLUMN_STEP, FIGURE_OFFSET_Y, MazeMap, SIDE_COLUMNS, yOf } from '#module/maze_board/items/MazeMap';
import { END_ROWS } from '#module/maze_board/mazeSight';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  backdrop,
  boardPage,
  column,
  fill,
  group,
  look,
  model,
  picture,
  pressable,
  ribbon,
  richText,
  sideWays,
  skin,
  text,
} from '../../../../component';

const TILE = [127, 118] as const;
/** Rows that clouds can cover: all but the first two, and one more that moves down into view. */
const CLOUD_ROWS = [2, 3, 4, 5, 6, 7];

const cell = (row: number, place: number): NodeSpec => ({
  name: `cell_${row}_${place}`,
  x: (place - SIDE_COLUMNS) * COLUMN_STEP,
  y: yOf(row),
  size: TILE,
  parts: [use(ActView348ItemComp), ...pressable()],
  children: [
    picture('mazeGlow', 'kit/glow', { size: [210, 200], opacity: 200 }),
    skin('mazeGround', 'tile_sand', { size: TILE }),
    picture('mazeEvent', '', { size: [60, 60], y: 4 }),
  ],
});

/** A bank of clouds that reaches beyond both sides of the screen. */
const bank = (name: string, y: number, color?: string) =>
  [-1000, 0, 1000].map((x, i) => picture(`${name}${i}`, 'thing/cloud_bank', { x, y, color }));

const cloud = (row: number): NodeSpec =>
  group(`cloud_${row}`, { x: row % 2 ? 70 : -40, y: yOf(row) + 38 }, [
    ...bank('shade', -7, '#cfe3f3'),
    ...bank('bank', 0, row % 2 ? '#f1f8fd' : undefined),
  ]);

const buff = (name: string, icon: string) =>
  skin(`${name}_line`, 'card_dark', {
    size: [660, 46],
    children: [
      picture(`${name}_icon`, icon, { size: [32, 32], x: -304 }),
      richText(name, '', { fontSize: 23, x: -276, anchor: [0, 0.5], color: look.paper }),
    ],
  });

const effect = (name: string) => model(name, '', { active: false });

/** The path and its clouds, which continue behind the strip of activities. */
const ground = group('mazeGround', fill(), [
  backdrop('heights'),
  group('endParent', { y: 126 }, [
    {
      name: 'baseBlockEnd',
      y: 160,
      size: [280, 210],
      parts: pressable(),
      children: [
        picture('endGlow', 'kit/glow_gold', { size: [380, 380], y: 20 }),
        picture('endCloud', 'thing/cloud', { size: [272, 150], y: -56 }),
        picture('endChest', 'thing/chest', { size: [150, 150], y: 24 }),
        skin('endWay', 'pill', {
          size: [150, 44],
          y: -50,
          children: [text('endWords', '下一章', { size: [136, 38], color: look.gold })],
        }),
      ],
    },
  ]),
  group('blockParentNode', { y: 110, parts: [use(MazeMap)] }, [
    ...Array.from({ length: END_ROWS }, (_, row) =>
      Array.from({ length: 2 * SIDE_COLUMNS + 1 }, (_, place) => cell(row, place)),
    ).flat(),
    group('pos', { y: yOf(0) + FIGURE_OFFSET_Y }, [
      picture('posShadow', 'kit/shadow', { size: [100, 30], y: -44 }),
      picture('posFigure', 'icon/fox', { size: [112, 112], y: 10 }),
    ]),
    ...CLOUD_ROWS.map(cloud),
  ]),
]);

export default boardPage('Actview348', ground, [
  ribbon('', { top: BOARD_HEAD, left: 12, size: [260, 76] }, 'curLayer_1'),
  column('buffs', { size: [660, 100], y: -374, gap: 4 }, [
    buff('double_lb', 'icon/sparkles'),
    buff('discount_lb', 'icon/label'),
  ]),
  sideWays([
    ['btn_help', '说明', 'icon/open-book'],
    ['btn_rank_guild', '奖励', 'icon/wrapped-gift'],
    ['conver_btn', '集市', 'icon/shopping-cart'],
  ]),
  skin('costPill', 'pill', {
    size: [350, 56],
    right: 20,
    bottom: BOARD_FOOT + 20,
    children: [
      text('costWords', '本章每次行动消耗:', { size: [220, 36], x: -46, color: look.paper }),
      picture('cost_icon', '', { size: [48, 48], x: 96 }),
      text('costNum_1', '', { size: [50, 40], x: 142, fontSize: 30, color: look.gold }),
    ],
  }),
  ...[effect('clickSpine'), effect('doubleSpine')],
  group('flyNode', { active: false }, [picture('flyIcon', '', { size: [72, 72] })]),
  model('changViewSpine', '', { active: false }),
  group('passNode', { size: [2400, 2400], active: false, parts: [use(BlockInputEvents)] }),
]);
