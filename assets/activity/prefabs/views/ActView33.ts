import { ActView33Comp } from '#module/orders/items/ActView33Comp';
import { eventClock, eventPanel, eventStage, INNER, passRow, picture, wideList } from '../../../component';
import { columnHeads, levelCard, orderFoot } from '../../orders';

const STAGE = [INNER, 132] as const;
const ROW_HEIGHT = 120;

export default eventPanel(
  'ActView33',
  '模块战令',
  [672, 1144],
  eventStage(STAGE, [
    picture('img_title', '', { size: STAGE }),
    eventClock({ x: -286, y: -38 }, '倒计时:'),
    picture('lb_useIcon', '', { size: [84, 84], x: 226 }),
  ]),
  [
    levelCard(200, 'tip_lb', picture('levelRing', '', { size: [0, 0], active: false })),
    columnHeads(314, '等级', '普通奖励', '高级奖励'),
    wideList('list_rewards', { cell: passRow('orderRow', ActView33Comp), top: 348, bottom: 280 }),
    {
      ...passRow('big_reward', ActView33Comp),
      widget: { bottom: 144, horizontalCenter: 0 },
      size: [INNER, ROW_HEIGHT],
    },
    orderFoot('解锁后，已到达等级的高级奖励马上可领', 28, 'worthBadge'),
  ],
);
