import { button, group, hugPanel, itemCell, look, picture, richText, rows } from '../../../../component';

const WIDTH = 520;
const sign = (name: string, source: string) => picture(name, source, { size: [96, 96] });

export default hugPanel(
  'ActView348TipsView',
  { width: 600, title: '幸运事件', titleName: 'titleLb', close: false },
  [
    group('icon', { size: [170, 150] }, [
      picture('luckGlow', 'kit/glow_gold', { size: [220, 220] }),
      sign('item_tlp', ''),
      sign('item_fb', 'icon/sparkles'),
      sign('item_zk', 'icon/label'),
    ]),
    group('questionPlace', { size: [WIDTH, 84] }, [
      richText('question', '', { fontSize: 26, maxWidth: WIDTH, color: look.ink }),
    ]),
    rows('gp_rewards', {
      size: [WIDTH, 128],
      horizontal: true,
      justify: 'center',
      gap: 16,
      cell: itemCell('mazeReward', { side: 112, tappable: true }),
    }),
    button('ColorBtn', '确定', { kind: 'gold', size: [280, 92] }),
  ],
);
