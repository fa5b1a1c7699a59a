import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { Act343RewardEntity } from '#module/boards/items/Act343RewardEntity';
import { Act343RoleEntity } from '#module/boards/items/Act343RoleEntity';
import { BoardPlace } from '#module/boards/items/BoardPlace';
import { Die } from '#module/boards/items/Die';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  backdrop,
  boardPage,
  drawButtons,
  goalCard,
  group,
  layer,
  lookButton,
  looseThing,
  picture,
  sideWays,
  skin,
  skipSwitch,
  text,
} from '../../../../component';

const slab: NodeSpec = {
  name: 'boardPlace',
  parts: [use(BoardPlace)],
  children: [picture('slab', '', { size: [130, 106] })],
};

const BUILDING_SIDE = 104;
const reward: NodeSpec = {
  name: 'boardReward',
  parts: [use(Act343RewardEntity)],
  children: [
    picture('build_eff', 'kit/glow_gold', { size: [190, 190], y: 24, active: false }),
    picture('build_img', '', { size: [BUILDING_SIDE, BUILDING_SIDE], y: 24 }),
    skin('special_txt_img', 'tag_7', {
      size: [36, 38],
      x: 42,
      y: 62,
      children: [text('mark', '?', { size: [30, 34], fontSize: 26 })],
    }),
    looseThing({ icon: 'item_icon', num: 'num_lb', bubble: 'reward_gp' }, { size: [52, 52], y: 32 }),
    group('click_node', { size: [84, 96], y: 28 }),
  ],
};

const role: NodeSpec = {
  name: 'role',
  parts: [use(Act343RoleEntity)],
  children: [
    group('roleHop', {}, [
      { name: 'roleModel', y: -4, scale: 0.25, parts: [use(RoleSpine, { scale: 0.25 })] },
    ]),
  ],
};

const die: NodeSpec = {
  ...group('dice_eff', { x: -60, y: -110, active: false, parts: [use(Die)] }),
  children: [
    picture('dieShadow', 'kit/shadow', { size: [150, 46], y: -56 }),
    picture('dieFace', 'thing/die_1', { size: [116, 116] }),
  ],
};

const landing = group('destination_eff', { active: false }, [
  picture('landingLight', 'kit/glow_gold', { size: [220, 220], y: 30 }),
  picture('landingSign', '', { size: [96, 96], y: 66 }),
]);

const GOAL_BOTTOM = BOARD_FOOT + 120;
const SWITCHES_BOTTOM = GOAL_BOTTOM + 136;

const goal = goalCard(
  {
    words: 'reward_desc_lb',
    bar: 'round_pro_bar',
    numbers: 'pro_lb',
    prize: 'reward_item',
    claim: 'get_reward_btn',
  },
  { bottom: GOAL_BOTTOM },
);

export default boardPage('ActView343', { ...backdrop('garden'), name: 'bg_img' }, [
  // Small enough for the amounts beside its corners.
  group('board', { x: -4, y: -6, scale: 0.97 }, [
    layer('places', slab),
    layer('reward_show_layer', reward),
    group('role_show_layer', {}, [role]),
    die,
    landing,
  ]),
  skin('roundPill', 'pill', {
    size: [150, 54],
    top: BOARD_HEAD,
    right: 18,
    children: [text('cur_round_lb', '', { size: [126, 40], fontSize: 28, color: '#ffe14d' })],
  }),
  sideWays([['conver_btn', '集市', 'icon/shopping-cart']], { right: 16, bottom: SWITCHES_BOTTOM }),
  skipSwitch('toggle_skip', { right: 128, bottom: SWITCHES_BOTTOM - 8 }),
  {
    ...goal,
    children: [
      ...(goal.children ?? []),
      picture('getImg', 'kit/tick', { size: [56, 56], x: 278, active: false }),
      lookButton('preview_btn', { x: 186 }),
    ],
  },
  drawButtons(['use_one_btn', '投1掷'], ['use_ten_btn', '投10掷']),
]);
