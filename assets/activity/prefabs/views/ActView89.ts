import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView89Component } from '#module/exchange/items/ActView89Component';
import { SwapThing } from '#module/exchange/items/SwapThing';
import {
  button,
  EVENT_BODY,
  EVENT_FOOT,
  emptyView,
  eventPage,
  INNER,
  itemCell,
  look,
  resourceBar,
  rows,
  skin,
  text,
  wideList,
} from '../../../component';

const [HEIGHT, CELL_SIDE, SIGN_WIDTH, BUTTON_WIDTH] = [164, 88, 24, 132];
const LEFT = 16 - INNER / 2;
const THINGS_WIDTH = INNER - BUTTON_WIDTH - 40;

const thing: NodeSpec = {
  name: 'swapThing',
  size: [SIGN_WIDTH + CELL_SIDE, CELL_SIDE],
  parts: [use(SwapThing)],
  children: [
    text('swapSign', '', { size: [SIGN_WIDTH, 40], x: -CELL_SIDE / 2, fontSize: 30, color: look.quiet }),
    itemCell('swapCell', { side: CELL_SIDE, x: SIGN_WIDTH / 2, tappable: true }),
  ],
};

const swap: NodeSpec = {
  name: 'swap',
  size: [INNER, HEIGHT],
  parts: [use(ActView89Component)],
  children: [
    skin('swapGround', 'card', { size: [INNER, HEIGHT] }),
    skin('readyGround', 'card_gold', { size: [INNER, HEIGHT], active: false }),
    text('lb_title', '', { size: [420, 34], x: LEFT + 4, y: 58, align: 'left' }),
    text('lb_tip_cur', '', {
      size: [130, 30],
      x: INNER / 2 - 18,
      y: 58,
      align: 'right',
      fontSize: 20,
      color: look.quiet,
    }),
    rows('gp_reward', {
      cell: thing,
      horizontal: true,
      gap: 0,
      size: [THINGS_WIDTH, CELL_SIDE],
      x: LEFT - SIGN_WIDTH + THINGS_WIDTH / 2,
      y: -18,
    }),
    button('btn_operate', '', {
      kind: 'gold',
      size: [BUTTON_WIDTH, 80],
      x: INNER / 2 - BUTTON_WIDTH / 2 - 16,
      y: -18,
      fontSize: 26,
    }),
  ],
};

export default eventPage(
  'ActView89',
  [
    wideList('list', {
      cell: swap,
      top: EVENT_BODY,
      bottom: EVENT_FOOT,
      empty: emptyView('暂无活动奖励', { icon: 'icon/wrapped-gift' }),
    }),
  ],
  [resourceBar('resourceBar', { x: 150, y: -56, size: [330, 50], justify: 'end', scale: 0.8 })],
);
