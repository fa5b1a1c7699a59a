import { ActView26Component } from '#module/orders/items/ActView33Comp';
import {
  card,
  eventPanel,
  eventStage,
  INNER,
  look,
  passRow,
  picture,
  row,
  text,
  wideList,
} from '../../../component';
import { columnHeads, orderFoot } from '../../orders';

const STAGE = [INNER, 132] as const;
const ROW_HEIGHT = 120;

export default eventPanel(
  'ActView26',
  '荣耀契约',
  [672, 1112],
  eventStage(STAGE, [
    picture('tower', 'icon/castle', { size: [100, 100], x: 220, y: -8 }),
    text('lb_tip', 'Ps:成功通关指定关卡可获得以下奖励！', { size: [400, 60], x: -70, y: -14, fontSize: 22 }),
  ]),
  [
    card('floorCard', { size: [INNER, 72], top: 200, center: [0, undefined] }, [
      row('floorRow', { size: [560, 50], gap: 8 }, [
        text('floorWords', '当前通关:', { fontSize: 26, color: look.quiet }),
        text('lb_layerId', '', { fontSize: 36 }),
      ]),
    ]),
    columnHeads(282, '层数', '', '奖励'),
    wideList('list_rewards', {
      cell: passRow('orderRow', ActView26Component, { hasFree: false }),
      top: 316,
      bottom: 280,
    }),
    {
      ...passRow('big_reward', ActView26Component, { hasFree: false }),
      widget: { bottom: 144, horizontalCenter: 0 },
      size: [INNER, ROW_HEIGHT],
    },
    orderFoot('解锁后，已通关层数的奖励马上可领', 28, 'node_fan'),
  ],
);
