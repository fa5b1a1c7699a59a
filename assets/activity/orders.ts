import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import {
  button,
  caption,
  card,
  chooser,
  closeButton,
  column,
  costButton,
  eventClock,
  group,
  hugPanel,
  INNER,
  itemCell,
  look,
  picture,
  progressBar,
  row,
  rows,
  skin,
  text,
} from '../component';

const CARD_HEIGHT = 104;
const violet = '#7a55c7';

/** Card with the player's level in a pass, how levels are earned, and a button that leads there. */
export const levelCard = (top: number, tip: string, icon: NodeSpec): NodeSpec =>
  card('levelCard', { size: [INNER, CARD_HEIGHT], top, center: [0, undefined] }, [
    picture('levelDisc', 'kit/round_gold', { size: [76, 80], x: 54 - INNER / 2 }),
    text('lb_use', '', { size: [64, 46], x: 54 - INNER / 2, y: 3, fontSize: 34 }),
    icon,
    text(tip, '', {
      size: [330, 30],
      x: 110 - INNER / 2,
      y: 24,
      align: 'left',
      fontSize: 20,
      color: look.quiet,
    }),
    progressBar('bonus_points_pro_bar', { size: [330, 30], x: 275 - INNER / 2, y: -18 }),
    caption('allProgressNum', '', { size: [300, 28], x: 275 - INNER / 2, y: -18, fontSize: 22 }),
    button('jumpBtn', '前 往', { size: [130, 80], x: INNER / 2 - 79, fontSize: 28 }),
  ]);

/** Headings of a pass's columns: its steps, the free rewards and the paid ones. */
export const columnHeads = (top: number, steps: string, free: string, paid: string): NodeSpec =>
  group('heads', { size: [INNER, 30], top, center: [0, undefined] }, [
    text('headSteps', steps, { size: [96, 28], x: 50 - INNER / 2, fontSize: 20, color: look.quiet }),
    text('headFree', free, { size: [112, 28], x: 146 - INNER / 2, fontSize: 20, color: look.quiet }),
    text('headPaid', paid, { size: [220, 28], x: 112, fontSize: 20, color: violet }),
  ]);

/**
 * Foot of a pass: the purchase button, and `words` that explain the purchase until it is made. `badge` tells how much
 * the pass is worth, in the label `mult_lb`.
 */
export const orderFoot = (words: string, bottom: number, badge?: string): NodeSpec =>
  group('buyGroup', { size: [INNER, 100], bottom, center: [0, undefined] }, [
    text('buyWords', words, {
      size: [290, 64],
      x: -INNER / 2,
      align: 'left',
      fontSize: 20,
      lineHeight: 28,
      color: look.quiet,
    }),
    button('btn_buy', '', {
      kind: 'gold',
      size: [290, 96],
      x: INNER / 2 - 145,
    }),
    badge !== undefined &&
      skin(badge, 'btn_coral_small', {
        size: [108, 40],
        x: INNER / 2 - 46,
        y: 48,
        children: [text('mult_lb', '', { size: [96, 30], y: 2, fontSize: 20, color: look.paper })],
      }),
  ]);

const rewardGrid = (name: string): NodeSpec =>
  rows(name, {
    size: [560, 96],
    gap: [20, 14],
    grid: true,
    hugs: true,
    justify: 'center',
    padding: [12, 0, 12, 0],
    cell: itemCell('thing', { side: 92, tappable: true }),
  });

/** Rewards under a heading, on a card that grows with them. It is golden for rewards that come at once. */
const rewardCard = (name: string, words: string, list: string, ground: 'card' | 'card_gold'): NodeSpec => ({
  ...column(name, { size: [INNER, 0], gap: 8, hugs: true }, [
    text(`${name}Words`, words, { size: [INNER, 32], fontSize: 24 }),
    { ...skin(`${name}Ground`, ground, { size: [INNER, 120] }), ...asHighAs(rewardGrid(list)) },
  ]),
});

/** Makes a node as high as its content. */
function asHighAs(inside: NodeSpec): Pick<NodeSpec, 'layout' | 'children'> {
  return { layout: { type: 2, fitContent: true }, children: [inside] };
}

/**
 * A panel that sells the paid side of a pass: a hero who recommends it, the rewards at once and later, and the price.
 */
export const orderOffer = (
  name: string,
  title: string,
  { closes = 'closeBtn', now = '购买后立即获得', later = '购买后累计获得' } = {},
): NodeSpec =>
  hugPanel(
    name,
    { width: 672, title, titleName: 'lb_title', gap: 16, close: false, others: [closeButton(closes)] },
    [
      skin('img_bg', 'stage', {
        size: [INNER, 190],
        children: [
          picture('platform', 'kit/platform', { size: [220, 56], x: -190, y: -62 }),
          { name: 'heroDynamicModel', x: -190, y: -56, scale: 0.36, parts: [use(HeroDynamicModel)] },
          caption('lb_titleTip', '', {
            size: [340, 70],
            x: 104,
            y: 44,
            fontSize: 28,
            outline: 3,
            lineHeight: 34,
          }),
          caption('useLb_1', '', { size: [340, 40], x: 104, y: -10, fontSize: 26, color: look.gold }),
          eventClock({ x: -20, y: -58 }, '购买倒计时:'),
        ],
      }),
      rewardCard('gp_bottom', now, 'gp_rewards', 'card_gold'),
      rewardCard('gp_top', later, 'gp_allRewards', 'card'),
      button('btn_buy', '', { kind: 'gold', size: [400, 104] }),
    ],
  );

/** A panel that sells levels to players who own the paid side. */
export const levelSale = (name: string): NodeSpec =>
  hugPanel(name, { width: 640, title: '兑换等级', gap: 18 }, [
    row('saleRow', { size: [560, 52], gap: 8 }, [
      text('saleWords', '兑换后可提升至', { fontSize: 26, color: look.quiet }),
      text('lb_use', '', { fontSize: 38 }),
    ]),
    text('saleGains', '可解锁以下奖励', { size: [560, 30], fontSize: 24 }),
    rewardGrid('gp_allRewards'),
    chooser(),
    costButton('btn_buy', '升 级', { kind: 'gold', size: [320, 104] }),
  ]);
