import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  button,
  caption,
  card,
  group,
  itemCell,
  look,
  model,
  picture,
  ribbon,
  row,
  rows,
  sideWays,
  skin,
  text,
} from '../component';

/** Height of the boss's feet, from the screen's centre. */
const BOSS_Y = -138;

/**
 * The next floor of a challenge: its boss on a platform, the rewards for beating it, and the button that starts the
 * fight.
 */
export const floorTower = (title: string): NodeSpec[] => [
  ribbon(title, { top: BOARD_HEAD + 10, size: [330, 80] }),
  model('spine_bg_1', 'activity/ui/27/ui_wangshengjie_jinghuntiaozhan1', { y: 30, scale: 2.4 }),
  model('spine_bg_2', 'activity/ui/27/ui_wangshengjie_jinghuntiaozhan2', { y: 30, scale: 1.4 }),
  caption('lb_layers', '', { size: [600, 60], y: 238, fontSize: 42, outline: 4, color: look.gold }),
  skin('towerClock', 'pill', {
    size: [300, 44],
    y: 186,
    children: [
      row('clockRow', { size: [280, 34], gap: 6 }, [
        text('lb_time', '', { fontSize: 22, color: '#ffe9a8' }),
        text('timeWords', '后结束', { fontSize: 22, color: look.paper }),
      ]),
    ],
  }),
  picture('platform', 'kit/platform', { size: [440, 110], y: -130 }),
  { name: 'model', y: BOSS_Y, scale: 0.64, parts: [use(RoleSpine, { scale: 0.64 })] },
  skin('killFlag', 'tag_6', {
    size: [230, 84],
    y: 20,
    angle: 14,
    active: false,
    children: [caption('killWords', '已击败', { size: [200, 60], fontSize: 44 })],
  }),
  skin('bossTag', 'tag_6', {
    size: [320, 54],
    y: -216,
    children: [caption('lb_boss_name', '', { size: [300, 42], fontSize: 28 })],
  }),
  card('floorRewards', { size: [608, 152], y: -398 }, [
    rows('rewardList', {
      size: [580, 112],
      horizontal: true,
      justify: 'center',
      gap: 16,
      cell: itemCell('floorReward', { side: 108, tappable: true }),
    }),
  ]),
  sideWays(
    [
      ['btn_help', '说明', 'icon/open-book'],
      ['btn_reward', '奖励', 'icon/wrapped-gift'],
    ],
    { left: 24, bottom: BOARD_FOOT },
  ),
  group('challengePlace', { size: [420, 108], right: 32, bottom: BOARD_FOOT }, [
    button('btn_challenge', '挑 战', { kind: 'gold', size: [420, 108], fontSize: 38 }),
  ]),
];
