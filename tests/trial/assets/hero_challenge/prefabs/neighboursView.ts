import {
  button,
  emptyView,
  INNER,
  iconButton,
  look,
  page,
  picture,
  playerHead,
  skin,
  text,
  wideList,
} from '#assets/component/index';
import { type NodeSpec, use } from '#engine/prefab/build';
import { NeighbourItem } from '../../../src/module/hero_challenge/items/NeighbourItem';

const HEIGHT = 116;
const leftAligned = { x: 120 - INNER / 2, align: 'left' } as const;
const smallButton = { size: [68, 68], pictureSize: [46, 46] } as const;

const row: NodeSpec = {
  name: 'neighbour',
  size: [INNER, HEIGHT],
  parts: [use(NeighbourItem)],
  children: [
    skin('ground', 'card', { size: [INNER, HEIGHT] }),
    playerHead('playerHead', { size: [88, 88], x: 60 - INNER / 2 }),
    text('lb_name', '', { ...leftAligned, size: [190, 36], y: 21, fontSize: 26 }),
    text('lb_last', '', {
      ...leftAligned,
      size: [190, 32],
      y: -21,
      fontSize: look.type.small,
      color: look.quiet,
    }),
    iconButton('btn_replay', 'icon/film-frames', { ...smallButton, x: INNER / 2 - 272 }),
    iconButton('btn_gift', 'icon/wrapped-gift', { ...smallButton, x: INNER / 2 - 196 }),
    button('btn_fight', '挑 战', { size: [136, 80], x: INNER / 2 - 84, fontSize: 28 }),
  ],
};

export default page('neighboursView', '邻里切磋', { close: true }, [
  skin('own', 'card_gold', {
    top: 72,
    center: [0, undefined],
    size: [INNER, 92],
    children: [
      picture('cup', 'icon/trophy', { size: [64, 64], x: 54 - INNER / 2 }),
      text('lb_place', '', { ...leftAligned, x: 104 - INNER / 2, size: [320, 40], fontSize: 28 }),
      button('btn_rank', '排行', { small: true, x: INNER / 2 - 92 }),
    ],
  }),
  wideList('neighbours', {
    cell: row,
    top: 180,
    bottom: 28,
    empty: emptyView('还没有邻居', { icon: 'icon/house' }),
  }),
]);
