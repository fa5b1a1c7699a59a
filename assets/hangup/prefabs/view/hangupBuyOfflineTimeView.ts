import { button, card, hugPanel, look, picture, row, text } from '../../../component';

const WIDTH = 536;

export default hugPanel('hangupBuyOfflineTimeView', { width: 600, title: '兑 换', gap: 20, top: 92 }, [
  picture('pot', 'icon/honey-pot', { size: [132, 132] }),
  {
    ...card('limits', { size: [WIDTH, 96] }),
    children: [
      row('limitRow', { size: [WIDTH - 32, 60], gap: 20 }, [
        text('lb_curTime', '', { size: [190, 44], fontSize: 32 }),
        picture('arrow', 'kit/arrow_next'),
        text('lb_toTime', '', { size: [190, 52], fontSize: 40, color: look.gain }),
      ]),
    ],
  },
  text('saleWords', '永久提升挂机收益时长和离线推图时长', { size: [WIDTH, 60] }),
  row('timeLeft', { size: [WIDTH, 32], gap: 4 }, [
    text('timeWords', '估计剩余时间：', { color: look.quiet, fontSize: 22 }),
    text('countdownLb', '', { color: look.quiet, fontSize: 22 }),
  ]),
  button('btn_buyTime', '', { kind: 'gold', size: [320, 92] }),
]);
