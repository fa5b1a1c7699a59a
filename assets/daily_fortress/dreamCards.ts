/*
 * Describes the two repeated cells of the daily fortress: the tab of a chapter and the card of a
 * stage. Both are fixed specs with empty labels and pictures, and the component on the root of
 * each finds its content there by node name. A stage card holds a list of its own, which stamps
 * `reward` once for a reward. Marks such as `choose_img`, `recommend_img` and `proMark` start
 * inactive until code shows them.
 */
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { DailyFortressRewardComp } from '#module/daily_fortress/components/DailyFortressRewardComp';
import { DailyFortressStageComp } from '#module/daily_fortress/components/DailyFortressStageComp';
import { DailyFortressTabComp } from '#module/daily_fortress/components/DailyFortressTabComp';
import {
  button,
  caption,
  INNER,
  itemCell,
  look,
  lookButton,
  picture,
  rows,
  share,
  skin,
  text,
} from '../component';

/**
 * A third of the row's width. The labels derive their widths from it, and the selection frame is
 * 12 larger in both directions, so it stands out 6 on each side of the tab.
 */
const TAB_SIZE = [share(3), 132] as const;

/** The tab of a chapter: light words on a dark colour of the chapter's own. */
export const chapterTab: NodeSpec = {
  name: 'chapterTab',
  size: TAB_SIZE,
  parts: [use(DailyFortressTabComp), use(GameButton)],
  children: [
    skin('ground', 'card_light', { size: TAB_SIZE }),
    picture('chapterLight', 'kit/glow', { y: 28, size: [110, 90], opacity: 190 }),
    picture('chapter_img', '', { y: 28, size: [60, 60] }),
    caption('name_lb', '', { y: -20, size: [TAB_SIZE[0] - 16, 36], fontSize: 26, outline: 3 }),
    caption('time_lb', '', { y: -48, size: [TAB_SIZE[0] - 12, 28], fontSize: 20 }),
    skin('choose_img', 'select', { size: [TAB_SIZE[0] + 12, TAB_SIZE[1] + 12], active: false }),
  ],
};

/**
 * Three rewards of 76 with two gaps of 8 take 244, which just fits the 250 of `reward_list`. A
 * larger `REWARD_SIDE` needs a wider list.
 */
const [STAGE_HEIGHT, ICON_SIDE, REWARD_SIDE] = [156, 104, 76];
/**
 * Centre of the icon, measured from the card's centre: its left edge lies 16 inside the card, and
 * half of 104 adds 52. Frame, lock and first-pass tag share this x, so they stay in one column.
 */
const ICON_X = 16 + ICON_SIDE / 2 - INNER / 2;

/**
 * The mark comes after the item and so lies over it, at y 26 in the upper part of the cell, whose
 * top edge is at 38.
 */
const reward: NodeSpec = {
  name: 'dreamReward',
  size: [REWARD_SIDE, REWARD_SIDE],
  parts: [use(DailyFortressRewardComp)],
  children: [
    itemCell('dreamItem', { side: REWARD_SIDE, tappable: true }),
    caption('proMark', '概率', { y: 26, size: [REWARD_SIDE, 24], fontSize: 18, active: false }),
  ],
};

/** A stage: icon and name, rewards, a preview of the opponents, and the button that starts the fight. */
export const stageCard: NodeSpec = {
  name: 'stageCard',
  size: [INNER, STAGE_HEIGHT],
  parts: [use(DailyFortressStageComp)],
  children: [
    skin('ground', 'card', { size: [INNER, STAGE_HEIGHT] }),
    skin('stage_frame', 'cell_3', {
      x: ICON_X,
      size: [ICON_SIDE, ICON_SIDE],
      children: [picture('stage_icon', '', { size: [72, 72] })],
    }),
    picture('stage_lock', 'kit/lock', { x: ICON_X, size: [68, 68] }),
    skin('first_pass_img', 'tag_5', {
      x: ICON_X,
      y: -52,
      size: [84, 34],
      children: [
        text('firstPassWords', '首通', { size: [76, 28], fontSize: 20, color: look.paper, shadow: true }),
      ],
    }),
    text('stage_name_lb', '', { x: -165, y: 46, size: [250, 40], fontSize: 26, align: 'left' }),
    rows('reward_list', { x: -40, y: -22, size: [250, REWARD_SIDE], cell: reward, gap: 8, horizontal: true }),
    lookButton('stage_help_btn', { x: 100, y: 44 }),
    button('go_btn', '挑 战', { kind: 'gold', x: 218, y: 8, size: [140, 84], fontSize: 28 }),
    text('cond_tip_lb', '', { x: 194, y: -56, size: [210, 30], fontSize: 20, color: look.quiet }),
    skin('recommend_img', 'tag_6', {
      x: 38 - INNER / 2,
      y: 62,
      size: [76, 38],
      angle: 4,
      active: false,
      children: [
        text('recommendWords', '推荐', { size: [68, 30], fontSize: 22, color: look.paper, shadow: true }),
      ],
    }),
  ],
};
