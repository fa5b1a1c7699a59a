import { button, hugPanel, input, look, picture, text } from '../../../component';

const WIDTH = 536;

export default hugPanel('ActView14', { width: 600, title: '礼包码兑换', gap: 20 }, [
  picture('giftPicture', 'icon/wrapped-gift', { size: [132, 132] }),
  text('codeWords', '礼包码', { size: [WIDTH, 36], fontSize: 28 }),
  input('editBox', '请输入礼包码', { size: [WIDTH, 76], maxLength: 40 }),
  text('codeHint', '输入兑换码即可兑换奖励,兑换成功后 请前往邮箱领取奖励', {
    size: [WIDTH, 64],
    fontSize: 22,
    lineHeight: 30,
    color: look.quiet,
  }),
  // The trailing space gives this word a translation of its own: on goods it means "buy".
  button('btn_ope', '兑换 ', { kind: 'gold', size: [400, 104] }),
]);
