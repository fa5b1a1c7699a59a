import { ActView123Comp } from '#module/orders/items/ActView123Comp';
import { EVENT_BODY, EVENT_FOOT, eventPage, passRow, picture, wideList } from '../../../component';
import { columnHeads, levelCard, orderFoot } from '../../orders';

export default eventPage(
  'ActView123',
  [
    levelCard(EVENT_BODY, 'lb_tip', picture('img_pb_icon', '', { size: [30, 30], x: -222, y: -30 })),
    columnHeads(EVENT_BODY + 114, '达到等级', '高级奖励@free', '豪华奖励'),
    wideList('list_rewards', {
      cell: passRow('orderRow', ActView123Comp),
      top: EVENT_BODY + 148,
      bottom: EVENT_FOOT + 112,
    }),
    orderFoot('解锁后，已到达等级的豪华奖励马上可领', EVENT_FOOT, 'worthBadge'),
  ],
  undefined,
  '倒计时:',
);
