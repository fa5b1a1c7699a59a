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

const CARD = 104;
const violet = '#7a55c7';

/** Where the player stands in a pass, how its levels are earned, and the way there. */
export const levelCard = (top: number, tip: string, icon: NodeSpec): NodeSpec =>
  card('levelCard', { size: [INNER, CARD], top, center: [0, undefined] }, [
    picture('levelDisc', 'kit/round_gold', { size: [76, 80], x: 54 - INNER / 2 }),
    text('lb_use', '', { size: [64, 46], x: 54 - INNER / 2, y: 3, fontSize: 34 }),
    icon,
    text(tip, '', {
      size: [330, 30],
      x: 110 - INNER / 2,
      y: 24,
      anchor: [0, 0.5],
      align: 'left',
      fontSize: 20,
      color: look.quiet,
    }),
    progressBar('bonus_points_pro_bar', { size: [330, 30], x: 275 - INNER / 2, y: -18 }),
    caption('allProgressNum', '', { size: [300, 28], x: 275 - INNER / 2, y: -18, fontSize: 22 }),
    button('jumpBtn', '前 往', { size: [130, 80], x: INNER / 2 - 79, fontSize: 28 }),
  ]);

/** What stands above the columns of a pass: its steps, what all get, and what those get who have paid. */
export const columnHeads = (top: number, steps: string, free: string, paid: string): NodeSpec =>
  group('heads', { size: [INNER, 30], top, center: [0, undefined] }, [
    text('headSteps', steps, { size: [96, 28], x: 50 - INNER / 2, fontSize: 20, color: look.quiet }),
    text('headFree', free, { size: [112, 28], x: 146 - INNER / 2, fontSize: 20, color: look.quiet }),
    text('headPaid', paid, { size: [220, 28], x: 112, fontSize: 20, color: violet }),
  ]);

/**
 * The foot of a pass: what the purchase means, and its button. `buyWords` is for those who haven't bought it yet. `badge`
 * says what it is worth, by the label `mult_lb`.
 */
export const orderFoot = (words: string, bottom: number, badge?: string): NodeSpec =>
  group('buyGroup', { size: [INNER, 100], bottom, center: [0, undefined] }, [
    text('buyWords', words, {
      size: [290, 64],
      x: -INNER / 2,
      anchor: [0, 0.5],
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

const things = (name: string): NodeSpec =>
  rows(name, {
    size: [560, 96],
    gap: [20, 14],
    grid: true,
    hugs: true,
    justify: 'center',
    padding: [12, 0, 12, 0],
    cell: itemCell('thing', { side: 92, tappable: true }),
  });

/** Things under a heading, in a card that is as high as they need. Gold: they come at once. */
const gains = (name: string, words: string, list: string, ground: 'card' | 'card_gold'): NodeSpec => ({
  ...column(name, { size: [INNER, 0], gap: 8, hugs: true }, [
    text(`${name}Words`, words, { size: [INNER, 32], fontSize: 24 }),
    { ...skin(`${name}Ground`, ground, { size: [INNER, 120] }), ...hugging(things(list)) },
  ]),
});

/** A ground that takes the height of what lies on it. */
function hugging(inside: NodeSpec): Pick<NodeSpec, 'layout' | 'children'> {
  return { layout: { type: 2, fitContent: true }, children: [inside] };
}

/** Sells the other side of a pass: who speaks for it, what it brings at once and later, and its price below all that. */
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
      gains('gp_bottom', now, 'gp_rewards', 'card_gold'),
      gains('gp_top', later, 'gp_allRewards', 'card'),
      button('btn_buy', '', { kind: 'gold', size: [400, 104] }),
    ],
  );

/** Sells levels to those who have the other side already. */
export const levelSale = (name: string): NodeSpec =>
  hugPanel(name, { width: 640, title: '兑换等级', gap: 18 }, [
    row('saleRow', { size: [560, 52], gap: 8 }, [
      text('saleWords', '兑换后可提升至', { fontSize: 26, color: look.quiet }),
      text('lb_use', '', { fontSize: 38 }),
    ]),
    text('saleGains', '可解锁以下奖励', { size: [560, 30], fontSize: 24 }),
    things('gp_allRewards'),
    chooser(),
    costButton('btn_buy', '升 级', { kind: 'gold', size: [320, 104] }),
  ]);
