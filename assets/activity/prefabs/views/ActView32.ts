import { look, text } from '../../../component';
import { giftBag, giftPanel } from '../../giftPanel';

export default giftPanel(
  'ActView32',
  '幸运礼包',
  { rewards: 'rewardList', buy: 'buyBtn', time: 'timeTxt' },
  [giftBag('icon/four-leaf-clover', { y: -8 })],
  text('price_1', '', {
    size: [520, 40],
    top: 562,
    center: [0, undefined],
    fontSize: 28,
    color: look.gain,
  }),
);
