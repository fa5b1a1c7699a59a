import { use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { caption, look, picture, row, skin, text } from '../../../component';
import { giftPanel } from '../../giftPanel';

const quiet = { fontSize: 22, color: look.quiet } as const;

export default giftPanel(
  'ActView334',
  '限时乐惠',
  {
    rewards: 'rewardList',
    buy: 'btn_buy',
    lead: '购买可立即获取下列奖励',
    marks: 'tabbar',
    left: 'btn_left',
    right: 'btn_right',
  },
  [
    picture('platform', 'kit/platform', { size: [180, 46], x: -136, y: -84 }),
    { name: 'heroDynamicModel', x: -136, y: -78, scale: 0.3, parts: [use(HeroDynamicModel)] },
    skin('tipBubble', 'speech', {
      size: [256, 124],
      x: 76,
      y: 16,
      children: [text('lb_tip', '', { size: [232, 104], fontSize: 22, lineHeight: 30 })],
    }),
    row('worthRow', { size: [220, 44], x: 78, y: -76, gap: 6 }, [
      caption('worthWords', '超值', { fontSize: 24 }),
      caption('lb_worth', '', { fontSize: 34, color: look.gold }),
    ]),
  ],
  row('timeLine', { size: [520, 34], top: 566, center: [0, undefined], gap: 6 }, [
    text('lb_time', '', quiet),
    text('timeWords', '后礼包消失', quiet),
  ]),
);
