import { button, hugPanel, look, row, share, text } from '../../../component';

const WIDTH = 540;
const rules = [
  '进入后不能更换英雄',
  '进入时锁定英雄属性，之后在外面的变化不算数',
  '同一层里，英雄的血量会带到下一场战斗',
  '全部英雄倒下后，不能继续探索',
  '点击倒下的英雄可以将其复活',
];

export default hugPanel('tipsView', { width: 600, title: '提 示', gap: 10 }, [
  text('heading', '出战提示:', { size: [WIDTH, 40], fontSize: 28, align: 'left' }),
  ...rules.map((rule, i) =>
    row(`rule${i + 1}`, { size: [WIDTH, 58], gap: 10 }, [
      text(`number${i + 1}`, `${i + 1}.`, { size: [34, 56], fontSize: 24, color: look.quiet }),
      text(`words${i + 1}`, rule, { size: [WIDTH - 44, 60], fontSize: 24, lineHeight: 30, align: 'left' }),
    ]),
  ),
  row('buttons', { size: [WIDTH, 104], gap: 16 }, [
    button('noBtn', '取消', { size: [share(2, WIDTH, 16), 88] }),
    button('yesBtn', '确定', { size: [share(2, WIDTH, 16), 88], kind: 'gold' }),
  ]),
]);
