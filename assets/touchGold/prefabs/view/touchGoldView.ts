import {
  button,
  card,
  costButton,
  group,
  hugPanel,
  look,
  picture,
  row,
  share,
  text,
} from '../../../component';

const WIDTH = 544;
const side = [share(2, WIDTH), 104] as const;

export default hugPanel('touchGoldView', { width: 608, title: '兑换金币', gap: 14 }, [
  card('touchShow', { size: [WIDTH, 264] }, [
    picture('touchIcon', '', { size: [132, 132], y: 34 }),
    row('touchLeast', { size: [WIDTH, 44], y: -70, gap: 12 }, [
      text('leastWords', '至少可获得', { color: look.quiet }),
      text('itemNum', '', { fontSize: 34 }),
    ]),
    text('touchLuck', '( 概率暴击 )', { size: [WIDTH, 30], y: -106, fontSize: 22, color: look.gain }),
  ]),
  row('touchLeft', { size: [WIDTH, 36], gap: 8 }, [
    text('leftWords', '今日剩余 ：', { color: look.quiet }),
    text('numTimes', '', { fontSize: 26 }),
  ]),
  group('touchButtons', { size: [WIDTH, 104] }, [
    button('freeBtn', '免 费', { kind: 'gold', size: [360, 100] }),
    row('touchPaid', { size: [WIDTH, 104] }, [
      costButton('oneBtn', '兑 换', { kind: 'blue', size: side }),
      costButton('tenBtn', '', { kind: 'gold', size: side }),
    ]),
  ]),
  text('touchReset', '每日0点重置兑换次数', { size: [WIDTH, 30], fontSize: 22, color: look.quiet }),
]);
