import { look, text } from '../../../component';
import { giftBag, giftPanel } from '../../giftPanel';

export default giftPanel(
  'ActView16',
  '',
  { rewards: 'list_rewards', buy: 'btn_buy', time: 'lb_time' },
  [giftBag('icon/wrapped-gift', { y: -8 })],
  text('giftWords', '不急，它在主界面右侧等你', {
    size: [520, 34],
    top: 566,
    center: [0, undefined],
    fontSize: 22,
    color: look.quiet,
  }),
);
