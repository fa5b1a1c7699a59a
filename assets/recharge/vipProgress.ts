import { type NodeSpec, use } from '#engine/prefab/build';
import { VipProgress } from '#module/recharge/component/VipProgress';
import { INNER, skin, text, valueBar } from '../component';

/** The VIP level on a gold card, with room for a button at its right end. */
export const vipProgress = (name: string, button: NodeSpec): NodeSpec =>
  skin(name, 'card_gold', {
    top: 72,
    center: [0, undefined],
    size: [INNER, 132],
    parts: [use(VipProgress)],
    children: [
      text('lb_vipitem_current', '', { x: -236, size: [112, 60], fontSize: 34 }),
      text('lb_1', '', { x: -18, y: 26, size: [308, 40], fontSize: 22 }),
      valueBar('pb_vipExp', { x: -18, y: -24, size: [308, 32] }),
      button,
    ],
  });
