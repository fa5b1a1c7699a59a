import { type NodeSpec, use } from '#engine/prefab/build';
import { DuelHero, DuelSide } from '#module/friend/items/DuelSide';
import { FriendCanRecordItemComponent } from '#module/friend/items/FriendCanRecordItemComponent';
import {
  button,
  emptyView,
  fullPanel,
  group,
  INNER,
  iconButton,
  itemCell,
  look,
  picture,
  playerHead,
  richText,
  row,
  rows,
  skin,
  text,
  wideList,
} from '../../component';

const ROW_HEIGHT = 308;
const HALF_WIDTH = INNER / 2;
const CELL_SIDE = 50;

const hero = group('duelHero', { size: [CELL_SIDE, CELL_SIDE], parts: [use(DuelHero)] }, [
  itemCell('hero', { side: CELL_SIDE }),
]);

/** One of the two players, at the left (−1) or at the right: head, name and strength, and below them the team. */
function side(name: string, direction: 1 | -1): NodeSpec {
  const align = direction < 0 ? 'left' : 'right';
  const words = {
    anchor: [direction < 0 ? 0 : 1, 0.5],
    align,
    x: direction * (HALF_WIDTH - 98),
    size: [160, 32],
  } as const;
  return group(name, { size: [0, 0], parts: [use(DuelSide)] }, [
    playerHead('head', { size: [72, 72], x: direction * (HALF_WIDTH - 50), y: 58 }),
    text('duelName', '', { ...words, y: 74, fontSize: 24 }),
    text('duelFightCap', '', { ...words, y: 42, fontSize: 20, color: look.quiet }),
    rows('gp_heros', {
      cell: hero,
      horizontal: true,
      gap: 4,
      justify: direction < 0 ? 'start' : 'end',
      x: direction * (HALF_WIDTH - 148),
      y: -14,
      size: [268, CELL_SIDE],
    }),
  ]);
}

const record: NodeSpec = {
  name: 'record',
  size: [INNER, ROW_HEIGHT],
  parts: [use(FriendCanRecordItemComponent)],
  children: [
    skin('img_bg', 'card', { size: [INNER, ROW_HEIGHT] }),
    richText('lb_desc', '', {
      align: 'left',
      x: 16 - HALF_WIDTH,
      y: 124,
      fontSize: 22,
      maxWidth: INNER - 32,
    }),
    side('win_player', -1),
    side('lose_player', 1),
    picture('can_icon', '', { size: [60, 70], y: 52 }),
    row(
      'outcome',
      { x: 16 - HALF_WIDTH, y: -98, anchor: [0, 0.5], size: [330, 50], gap: 8, justify: 'start' },
      [picture('img_flag', ''), text('lb_time', '', { fontSize: 18, color: look.quiet })],
    ),
    row('answers', { x: HALF_WIDTH - 16, y: -98, anchor: [1, 0.5], size: [270, 84], justify: 'end' }, [
      iconButton('record_btn', 'kit/round', {
        pictureSize: [68, 72],
        children: [picture('film', 'icon/movie-camera', { size: [38, 38], y: 2 })],
      }),
      button('btn_revenge', '复 仇', { size: [166, 80], kind: 'gold', fontSize: 28 }),
    ]),
  ],
};

export default fullPanel('friendCanRecordPanel', '罐头战报', [
  wideList('recordList', {
    cell: record,
    top: 72,
    bottom: 32,
    empty: emptyView('暂无数据', { icon: 'icon/shield', hint: '谁来抢过罐头，这里都看得到' }),
  }),
]);
