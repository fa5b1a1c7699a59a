import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActView355GiftItem } from '#module/boards/items/ActView355GiftItem';
import { ActView355HeroItem } from '#module/boards/items/ActView355HeroItem';
import { ActView355RewardItem } from '#module/boards/items/ActView355RewardItem';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  boardPage,
  caption,
  card,
  costButton,
  group,
  itemCell,
  picture,
  rows,
  skin,
  text,
  valueBar,
} from '../../../component';

const WIDTH = 688;
const SIDE = 104;

const ring = (name: string, side: number) =>
  skin(name, 'select', { size: [side + 12, side + 12], y: 2, active: false });

const hero: NodeSpec = {
  name: 'friendCell',
  size: [SIDE, SIDE],
  parts: [use(ActView355HeroItem)],
  children: [
    skin('heroFrame', 'cell_1', { size: [SIDE, SIDE] }),
    picture('heroFace', '', { size: [76, 76], y: 2 }),
    ring('heroRing', SIDE),
    picture('heroDot', 'kit/dot', { x: SIDE / 2 - 6, y: SIDE / 2 - 6, active: false }),
  ],
};

const gift: NodeSpec = {
  name: 'giftCell',
  size: [SIDE, SIDE],
  parts: [use(ActView355GiftItem)],
  children: [
    picture('img_spine', 'kit/glow_gold', { size: [160, 160], active: false }),
    itemCell('base_item', { side: SIDE }),
    picture('img_special', 'icon/glowing-star', {
      size: [34, 34],
      x: 14 - SIDE / 2,
      y: SIDE / 2 - 14,
      active: false,
    }),
    ring('img_select', SIDE),
  ],
};

const REWARD_SIDE = 88;
const reward: NodeSpec = {
  name: 'stageCell',
  size: [REWARD_SIDE, REWARD_SIDE],
  parts: [use(ActView355RewardItem)],
  children: [itemCell('stageReward', { side: REWARD_SIDE }), ring('stageRing', REWARD_SIDE)],
};

const GIFTS_BOTTOM = BOARD_FOOT + 120;
const BOND_BOTTOM = GIFTS_BOTTOM + 260;
const FIGURE_BOTTOM = BOND_BOTTOM + 164;

export default boardPage('ActView355', 'garden', [
  group('figure', { size: [400, 320], bottom: FIGURE_BOTTOM, center: [-20, undefined] }, [
    picture('platform', 'kit/platform', { size: [380, 96], y: -150 }),
    { name: 'role_model', y: -146, scale: 0.66, parts: [use(HeroDynamicModel)] },
    skin('intimacy', 'speech', {
      size: [190, 60],
      x: -214,
      y: 66,
      active: false,
      children: [text('lb_intimacy', '', { size: [170, 36], color: '#d8457a' })],
    }),
    group('role_spine', { y: 20, active: false }, [
      picture('thanksLight', 'kit/glow_gold', { size: [360, 360] }),
      picture('thanksHearts', 'icon/revolving-hearts', { size: [150, 150] }),
    ]),
    picture('flyingGift', '', { size: [90, 90], active: false }),
  ]),
  caption('lb_name', '', { size: [360, 54], left: 24, top: BOARD_HEAD, align: 'left', fontSize: 38 }),
  caption('lb_desc', '', { size: [360, 34], left: 24, top: BOARD_HEAD + 54, align: 'left', fontSize: 24 }),
  rows('scl_hero_choice', {
    size: [SIDE, 3 * SIDE + 32],
    right: 20,
    top: BOARD_HEAD + 6,
    cell: hero,
    gap: 16,
  }),
  card('bondCard', { size: [WIDTH, 124], bottom: BOND_BOTTOM, center: [0, undefined] }, [
    picture('heart', 'icon/red-heart', { size: [96, 96], x: 62 - WIDTH / 2 }),
    caption('lb_level', '1', { size: [60, 44], x: 62 - WIDTH / 2, y: 2, fontSize: 36 }),
    valueBar('round_pro_bar', { size: [248, 34], x: 250 - WIDTH / 2, kind: 'red' }),
    rows('reward_list', {
      size: [3 * REWARD_SIDE + 20, REWARD_SIDE],
      x: WIDTH / 2 - 158,
      cell: reward,
      horizontal: true,
      gap: 10,
      justify: 'end',
    }),
  ]),
  card('giftCard', { size: [WIDTH, 248], bottom: GIFTS_BOTTOM, center: [0, undefined] }, [
    rows('scl_gift_choice', {
      size: [5 * SIDE + 4 * 24, 2 * SIDE + 16],
      cell: gift,
      grid: true,
      gap: [24, 16],
    }),
  ]),
  costButton('btn_give', '赠 送', {
    size: [420, 104],
    bottom: BOARD_FOOT,
    center: [0, undefined],
    kind: 'gold',
    fontSize: 36,
  }),
]);
