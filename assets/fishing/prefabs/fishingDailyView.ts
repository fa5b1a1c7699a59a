import { type NodeSpec, use } from '#engine/prefab/build';
import { FishingDailyTaskRenderComponent } from '#module/fishing/component/FishingDailyTaskRenderComponent';
import {
  button,
  card,
  emptyView,
  fullPanel,
  group,
  INNER,
  iconButton,
  itemCell,
  look,
  picture,
  resourceBar,
  row,
  rows,
  skin,
  text,
  timer,
  valueBar,
  wideList,
} from '../../component';

const ROW_HEIGHT = 260;
/** Left edge of the title, the bar and the rewards. */
const TEXT_LEFT = 146 - INNER / 2;
const fishColumn = { x: 72 - INNER / 2 };
const buttonColumn = { x: INNER / 2 - 88 };

/** An order: the fish that a customer wants, and the reward for it. */
const order: NodeSpec = {
  name: 'order',
  size: [INNER, ROW_HEIGHT],
  parts: [use(FishingDailyTaskRenderComponent)],
  children: [
    skin('ground', 'card', { size: [INNER, ROW_HEIGHT] }),
    group('wish', { ...fishColumn, y: 46, size: [112, 112] }, [
      skin('fishGround', 'cell_2', { size: [112, 112] }),
      picture('img_fish_icon', '', { size: [78, 78], y: 2 }),
    ]),
    row(
      'node_star',
      { ...fishColumn, y: -32, size: [120, 28], gap: 1 },
      [1, 2, 3, 4].map((star) => picture(`star${star}`, 'kit/star_on', { size: [27, 27] })),
    ),
    text('lb_desc', '', { ...fishColumn, y: -78, size: [112, 36], fontSize: 26 }),
    text('lb_title', '', {
      x: TEXT_LEFT,
      y: 88,
      size: [346, 44],
      align: 'left',
      fontSize: 26,
    }),
    valueBar('lb_progress', { x: TEXT_LEFT + 132, y: 44, size: [264, 30] }),
    rows('rewardList', {
      cell: itemCell('reward', { side: 88, tappable: true }),
      x: TEXT_LEFT,
      y: -44,
      anchor: [0, 0.5],
      size: [286, 92],
      horizontal: true,
      gap: 9,
    }),
    iconButton('btn_refresh', 'kit/round', {
      x: INNER / 2 - 54,
      y: 66,
      pictureSize: [62, 66],
      children: [picture('refreshIcon', 'icon/clockwise-vertical-arrows', { size: [32, 32], y: 2 })],
    }),
    button('btn_getReward', '领 取', {
      ...buttonColumn,
      y: -50,
      size: [140, 84],
      kind: 'green',
      fontSize: 28,
      children: [picture('red_dot', 'kit/dot', { x: 62, y: 34 })],
    }),
    picture('img_got', 'kit/tick', { ...buttonColumn, size: [64, 64] }),
  ],
};

export default fullPanel('fishingDailyView', '每日订单', [
  row('renewal', { top: 84, center: [0, undefined], size: [INNER, 40], gap: 8 }, [
    timer('lb_countDown', { size: [124, 36], fontSize: 26, color: look.lack }),
    text('renewalWords', '后自动刷新订单', { color: look.quiet }),
  ]),
  wideList('content', {
    cell: order,
    gap: 16,
    top: 139,
    bottom: 140,
    empty: emptyView('暂无订单', { icon: 'icon/clipboard', hint: '新的订单很快就到' }),
  }),
  card('refreshCard', { bottom: 32, center: [0, undefined], size: [INNER, 92] }, [
    text('refreshWords', '不喜欢的订单可以换一张', {
      x: 24 - INNER / 2,
      size: [370, 60],
      anchor: [0, 0.5],
      color: look.quiet,
    }),
    resourceBar('resourceBar', { x: INNER / 2 - 110, size: [200, 52], justify: 'center' }),
  ]),
]);
