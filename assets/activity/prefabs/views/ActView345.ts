import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActView345Comp } from '#module/gifts/items/ActView345Comp';
import {
  button,
  caption,
  eventPanel,
  eventStage,
  INNER,
  itemCell,
  look,
  picture,
  rows,
  skin,
  text,
} from '../../../component';

const [HEIGHT, SIDE, GAP] = [128, 96, 16];
const REWARDS = 4 * SIDE + 3 * GAP;
const LEFT = -INNER / 2 + 78;

const day: NodeSpec = {
  name: 'packDay',
  size: [INNER, HEIGHT],
  parts: [use(ActView345Comp)],
  children: [
    skin('dayGround', 'card', { size: [INNER, HEIGHT] }),
    skin('readyGround', 'card_gold', { size: [INNER, HEIGHT], active: false }),
    text('dayLabel', '', { size: [124, 60], x: LEFT, fontSize: 22 }),
    button('btn_get', '领取', { kind: 'green', size: [120, 80], x: LEFT, fontSize: 26 }),
    rows('dayRewards', {
      size: [REWARDS, SIDE],
      x: LEFT + 74 + REWARDS / 2,
      horizontal: true,
      gap: GAP,
      cell: itemCell('dayReward', { side: SIDE, tappable: true }),
    }),
    picture('dayTick', 'kit/tick', { size: [44, 44], x: LEFT + 44, y: -34, active: false }),
  ],
};

export default eventPanel(
  'ActView345',
  '首充超值礼',
  [672, 958],
  eventStage(
    [INNER, 270],
    [
      picture('platform', 'kit/platform', { size: [260, 64], x: -160, y: -90 }),
      { name: 'heroDynamicModel', x: -160, y: -82, scale: 0.44, parts: [use(HeroDynamicModel)] },
      caption('packWords', '购买即刻拿', { size: [250, 44], x: 148, y: 38, fontSize: 32 }),
      caption('packWords2', '红色英雄', {
        size: [250, 70],
        x: 148,
        y: -18,
        fontSize: 52,
        outline: 4,
        color: look.gold,
      }),
      caption('packWords3', '精彩奖励陆续天天领', { size: [260, 36], x: 148, y: -70, fontSize: 24 }),
    ],
  ),
  [
    rows('dayList', { cell: day, size: [INNER, 3 * HEIGHT + 24], top: 346, center: [0, undefined], gap: 12 }),
    button('buyBtn', '', {
      kind: 'gold',
      size: [400, 104],
      fontSize: 40,
      bottom: 34,
      center: [0, undefined],
    }),
  ],
);
