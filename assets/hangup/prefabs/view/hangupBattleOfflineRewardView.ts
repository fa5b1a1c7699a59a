import { LayoutType } from '#engine/layout/Layout';
import {
  button,
  clip,
  group,
  hugPanel,
  INNER,
  itemCell,
  look,
  model,
  picture,
  row,
  rows,
  skin,
  text,
} from '../../../component';

const ROAD_SIZE = [660, 300] as const;
const CELL_SIDE = 104;

const stages = skin('gp_top', 'card_gold', {
  size: [INNER, 92],
  children: [
    row('stages', { size: [INNER - 32, 80], gap: 36 }, [
      text('lb_level1', '', { size: [170, 44], fontSize: 32 }),
      picture('arrow', 'kit/arrow_next', { size: [50, 40] }),
      text('lb_level2', '', { size: [260, 76], fontSize: 60 }),
    ]),
  ],
});

const road = clip('gp_mid', { size: ROAD_SIZE }, [
  picture('ground', '', { size: [768, 960], y: 30 }),
  model('effect3', '', { y: -96 }),
]);

const progress = group('progress', { size: [INNER, 48] }, [
  text('lb_desc2', '', { size: [216, 34], x: 8 - INNER / 2, align: 'left' }),
  row(
    'poList',
    { size: [376, 46], x: INNER / 2, anchor: [1, 0.5], gap: 3, justify: 'end' },
    Array.from({ length: 8 }, (_, i) => picture(`star${i + 1}`, '', { size: [43, 43] })),
  ),
]);

const rewards = skin('gp_reward', 'card', {
  size: [INNER, 208],
  layout: { type: LayoutType.Vertical, paddingTop: 14, paddingBottom: 22, spacingY: 14, fitContent: true },
  children: [
    text('rewardHeading', '累积产出资源@away', { size: [INNER - 40, 32], color: look.quiet }),
    rows('ScrollView_reward', {
      cell: itemCell('base_item', { side: CELL_SIDE, tappable: true }),
      grid: true,
      gap: 12,
      justify: 'center',
      hugs: true,
      size: [5 * CELL_SIDE + 4 * 12, CELL_SIDE],
    }),
  ],
});

const popper = (name: string, place: object, turn: number) =>
  picture(name, 'icon/party-popper', { size: [116, 116], scale: turn, ...place });

export default hugPanel(
  'hangupBattleOfflineRewardView',
  {
    width: 672,
    title: '欢迎回来',
    top: 64,
    close: false,
    gap: 16,
    others: [
      popper('leftPopper', { top: -50, left: -8 }, 1),
      popper('rightPopper', { top: -50, right: -8 }, 1),
    ],
  },
  [
    stages,
    road,
    progress,
    rewards,
    group('gp_bottom', { size: [400, 100] }, [
      button('blueButton', '我知道了', { kind: 'gold', size: [400, 100], fontSize: 36 }),
    ]),
  ],
);
