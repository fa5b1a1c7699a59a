import { type NodeSpec, use } from '#engine/prefab/build';
import { RechargeItem } from '#module/recharge/items/RechargeItem';
import {
  emptyView,
  fullPanel,
  goodsCell,
  INNER,
  look,
  share,
  skin,
  text,
  valueBar,
  wideList,
} from '../../component';

const cell: NodeSpec = {
  name: 'rechargeItem',
  size: [share(3), 276],
  parts: [use(RechargeItem)],
  children: [goodsCell('goods')],
};

export default fullPanel('rechargeView', '点券市场', [
  skin('gp_1', 'card_gold', {
    ...{ top: 72, center: [0, undefined], size: [INNER, 132] },
    children: [
      text('lb_vipitem_current', '', { x: -216, size: [136, 60], fontSize: 36 }),
      text('lb_1', '', { x: 68, y: 26, size: [408, 40], fontSize: 24 }),
      valueBar('pb_vipExp', { x: 68, y: -24, size: [408, 32] }),
    ],
  }),
  wideList('content', {
    ...{ cell, top: 220, bottom: 84 },
    empty: emptyView('暂时没有商品', { icon: 'icon/shopping-cart' }),
  }),
  text('lb_test', '测试支付：不会扣款', {
    ...{ bottom: 32, center: [0, undefined], size: [INNER, 40], fontSize: 22, color: look.quiet },
  }),
]);
