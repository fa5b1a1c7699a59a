import { type NodeSpec, use } from '#engine/prefab/build';
import { TorchCell } from '#module/hangup/view/torch/TorchCell';
import {
  button,
  card,
  closeButton,
  emptyView,
  group,
  helpButton,
  hugPanel,
  INNER,
  itemCell,
  list,
  look,
  picture,
  row,
  share,
  skin,
  text,
} from '../../../component';

const CELL_SIZE = [share(3), 206] as const;
const CELL_MARGIN = 8;

const torch: NodeSpec = {
  name: 'torch',
  size: CELL_SIZE,
  parts: [use(TorchCell)],
  children: [
    skin('torchGround', 'card', { size: CELL_SIZE }),
    itemCell('torchItem', { side: 108, y: 34 }),
    text('torchName', '', { size: [CELL_SIZE[0] - 16, 32], y: -42 }),
    text('torchCount', '', { size: [CELL_SIZE[0] - 16, 30], y: -76, fontSize: 22, color: look.quiet }),
    picture('lack', 'kit/plus', { size: [36, 36], x: 44, y: 78, active: false }),
  ],
};

const torches = list('ScrollView', {
  size: [INNER + 2 * CELL_MARGIN, CELL_SIZE[1] + 2 * CELL_MARGIN],
  padding: [CELL_MARGIN, CELL_MARGIN, CELL_MARGIN, CELL_MARGIN],
  gap: 12,
  cell: torch,
  empty: emptyView('还没有火把', { icon: 'icon/fire', height: CELL_SIZE[1] }),
});

const effect = (n: number): NodeSpec => {
  const width = 276;
  return group(`heroAttrItem${n}`, { size: [width, 36], x: n % 2 ? -146 : 146, y: n > 2 ? -100 : -56 }, [
    text('attrName', '', {
      size: [92, 34],
      x: -width / 2,
      align: 'left',
      color: look.quiet,
    }),
    text('attrValue', '', { size: [180, 34], x: 94 - width / 2, align: 'left' }),
  ]);
};

const details = card('contentNode', { size: [INNER, 264] }, [
  itemCell('itemIcon', { side: 108, x: -230, y: 56, tappable: true }),
  text('itemName', '', { size: [300, 38], x: -158, y: 92, align: 'left', fontSize: 28 }),
  text('itemNum', '', {
    size: [110, 34],
    x: 284,
    y: 92,
    align: 'right',
    color: look.quiet,
  }),
  text('itemDesc', '', {
    size: [440, 64],
    x: -158,
    y: 36,
    align: 'left',
    fontSize: 22,
    valign: 'top',
  }),
  ...[1, 2, 3, 4].map(effect),
]);

/** The torch that burns now, and its remaining time. */
const burning = skin('bg_bottom', 'card_gold', {
  size: [INNER, 68],
  active: false,
  children: [
    row('burningRow', { size: [INNER - 32, 40], gap: 10 }, [
      picture('flame', 'icon/fire', { size: [38, 38] }),
      text('lb_cur_name', '', { fontSize: 26 }),
      text('timeWords', '攻击时长：', { color: look.quiet, fontSize: 22 }),
      text('lb_leftTime', '', { fontSize: 26 }),
    ]),
  ],
});

export default hugPanel(
  'hangupTorchView',
  {
    width: 672,
    title: '料理背包',
    close: false,
    gap: 16,
    others: [helpButton('btn_info'), closeButton('close_btn')],
  },
  [
    text('torchNote', '（仅探险）', { size: [INNER, 30], fontSize: 22, color: look.quiet }),
    burning,
    torches,
    details,
    button('btnUse', '', { kind: 'gold', size: [400, 100] }),
  ],
);
