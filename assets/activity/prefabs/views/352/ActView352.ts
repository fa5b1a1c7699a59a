import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView352ItemComp } from '#module/welfare/items/ActView352ItemComp';
import {
  button,
  caption,
  card,
  clip,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  group,
  INNER,
  look,
  model,
  picture,
  progressBar,
  row,
  rows,
  share,
  skin,
  text,
} from '../../../../component';

const KIND_SIZE = [share(3), 236] as const;
const [STAGE_HEIGHT, PROGRESS_HEIGHT] = [230, 124];
/** Size of the stage's background, which reaches beyond the stage's sides. */
const GROUND_SIZE = [898, STAGE_HEIGHT] as const;
const stageTop = EVENT_BODY + KIND_SIZE[1] + 74;

const kind: NodeSpec = {
  name: 'bountyKind',
  size: KIND_SIZE,
  parts: [use(ActView352ItemComp)],
  children: [
    group('bountyCard', { size: KIND_SIZE }, [
      skin('bg', 'card', { size: KIND_SIZE }),
      picture('item_Icon', '', { size: [112, 112], y: 24 }),
      caption('name_1', '', { size: [KIND_SIZE[0] - 20, 40], y: -80, fontSize: 26 }),
      skin('chooseFrame', 'select', { size: [KIND_SIZE[0] + 8, KIND_SIZE[1] + 8] }),
      picture('lockIcon', 'kit/lock', { size: [64, 64], x: 56, y: 78 }),
    ]),
  ],
};

export default eventPage(
  'ActView352',
  [
    rows('gp_rewards', {
      cell: kind,
      size: [INNER, KIND_SIZE[1]],
      top: EVENT_BODY + 12,
      center: [0, undefined],
      horizontal: true,
      gap: 12,
      justify: 'center',
    }),
    text('topTips', '选择任一物品类型开启悬赏', {
      size: [INNER, 34],
      top: EVENT_BODY + KIND_SIZE[1] + 26,
      center: [0, undefined],
      fontSize: 24,
    }),
    group('bountyStage', { size: [INNER, STAGE_HEIGHT], top: stageTop, center: [0, undefined] }, [
      clip('bountyGround', { size: [INNER, STAGE_HEIGHT], radius: 26 }, [
        picture('bg_1', '', { size: GROUND_SIZE }),
      ]),
      row('bountyTotal', { size: [340, 60], x: -120, y: 30, gap: 12 }, [
        caption('name_use1', '', { fontSize: 28, outline: 3 }),
        caption('name_use2', '0', { fontSize: 44, outline: 3, color: look.gold }),
      ]),
      caption('lb_cost_num', '', { size: [340, 36], x: -120, y: -38, fontSize: 26 }),
      {
        name: 'frame',
        size: [164, 164],
        x: 196,
        y: 14,
        children: [
          picture('chest', 'thing/chest', { size: [150, 150] }),
          model('spine', '', { size: [120, 120], scale: 1.3, active: false }),
          picture('item_receive', 'kit/tick', { size: [84, 84], x: 30, active: false }),
        ],
      },
      caption('someTips', '奖励预览', { size: [150, 30], x: 196, y: -86, fontSize: 24 }),
    ]),
    card(
      'bountyProgress',
      { size: [INNER, PROGRESS_HEIGHT], top: stageTop + STAGE_HEIGHT + 12, center: [0, undefined] },
      [
        text('lbTips', '', { size: [540, 34], y: 24, fontSize: 24 }),
        progressBar('bonus_points_pro_bar', { size: [540, 34], y: -18 }),
        caption('allProgressNum', '', { size: [400, 30], y: -18, fontSize: 24 }),
      ],
    ),
    button('ColorBtn', '设置悬赏', {
      kind: 'gold',
      size: [400, 104],
      bottom: EVENT_FOOT + 12,
      center: [0, undefined],
    }),
  ],
  undefined,
  '结束倒计时：',
);
