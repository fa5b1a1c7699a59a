import { caption, look, skin } from '../../../../component';
import { giftBag, giftPanel } from '../../../giftPanel';

export default giftPanel(
  'ActView1016',
  '',
  {
    rewards: 'list_reward',
    buy: 'btn_buy',
    time: 'lb_time',
    marks: 'tabbar',
    left: 'btn_left',
    right: 'btn_right',
  },
  [
    giftBag('icon/moon-cake', { y: -8 }),
    skin('timesTag', 'pill', {
      size: [110, 48],
      x: -170,
      y: 46,
      children: [caption('lb_times', '', { size: [100, 40], fontSize: 28, color: look.gold })],
    }),
  ],
);
