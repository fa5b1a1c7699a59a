import { ActView123Comp } from '#module/orders/items/ActView123Comp';
import {
  button,
  card,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  INNER,
  look,
  model,
  passRow,
  row,
  text,
  wideList,
} from '../../../component';
import { columnHeads, orderFoot } from '../../orders';

export default eventPage(
  'ActView5',
  [
    card('stageCard', { size: [INNER, 72], top: EVENT_BODY, center: [0, undefined] }, [
      row('stageRow', { size: [560, 50], gap: 8 }, [
        text('stageWords', '当前通关:', { fontSize: 26, color: look.quiet }),
        text('lb_layerId', '', { fontSize: 36 }),
      ]),
    ]),
    columnHeads(EVENT_BODY + 82, '达到关数', '高级奖励@free', '豪华奖励'),
    wideList('list_rewards', {
      cell: passRow('orderRow', ActView123Comp),
      top: EVENT_BODY + 116,
      bottom: EVENT_FOOT + 130,
    }),
    model('sp_effect', '', { size: [400, 96], bottom: EVENT_FOOT, center: [0, undefined] }),
    text('boughtWords', '已解锁', {
      size: [360, 50],
      bottom: EVENT_FOOT + 23,
      center: [0, undefined],
      fontSize: 32,
    }),
    orderFoot('解锁后，已通关的豪华奖励马上可领', EVENT_FOOT),
    text('lb_oldPrice', '', {
      size: [200, 28],
      bottom: EVENT_FOOT + 88,
      center: [-204, undefined],
      align: 'left',
      fontSize: 20,
      color: look.quiet,
    }),
  ],
  [button('btn_help', '说明', { small: true, size: [108, 48], x: 258, y: -58, fontSize: 20 })],
  '倒计时:',
);
