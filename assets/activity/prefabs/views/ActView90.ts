import { look, picture, richText, skin, text } from '../../../component';
import { giftPanel } from '../../giftPanel';

export default giftPanel(
  'ActView90',
  '成长礼包',
  {
    rewards: 'gp_rewards',
    buy: 'btn_buy',
    marks: 'tabBar',
    left: 'btn_lastOne',
    right: 'btn_nextOne',
  },
  [
    picture('growGlow', 'kit/glow_gold', { size: [280, 240], y: 16 }),
    picture('img_bg', 'icon/party-popper', { size: [104, 104], y: 20 }),
    skin('tipGround', 'pill', {
      size: [430, 84],
      y: -74,
      children: [richText('lb_tip', '', { fontSize: 26, color: '#ffffff', maxWidth: 410, lineHeight: 36 })],
    }),
  ],
  text('lb_time', '', {
    size: [520, 34],
    top: 566,
    center: [0, undefined],
    fontSize: 22,
    color: look.quiet,
  }),
);
