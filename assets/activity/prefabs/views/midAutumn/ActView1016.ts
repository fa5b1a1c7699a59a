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
      size: [156, 48],
      x: -160,
      y: 46,
      children: [caption('lb_times', '', { size: [140, 40], fontSize: 26, color: look.gold })],
    }),
  ],
);
