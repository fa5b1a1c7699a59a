import { button, hugPanel, richText, text } from '../../component';

const WIDTH = 572;
const GUIDE = `1、点击“<color=#d44c31>复制链接</color>”按钮，获得订单链接
2、跳转浏览器，<color=#d44c31>粘贴链接</color>，打开网页进行支付
3、支付成功后，即购买成功（首充礼包、月卡特权等）`;

export default hugPanel('payLinkPanel', { width: 640, title: '充值指引', gap: 20 }, [
  text('lb_desc', '', { size: [WIDTH, 64], fontSize: 28 }),
  richText('guide', GUIDE, { maxWidth: WIDTH, fontSize: 22, lineHeight: 40, align: 'left' }),
  button('btn_copy', '复制链接', { kind: 'gold' }),
]);
