import {
  button,
  caption,
  checkBox,
  emptyView,
  group,
  hugPanel,
  INNER,
  itemCell,
  list,
  look,
  picture,
  progressBar,
  row,
  share,
  skin,
  smallEntrance,
  text,
} from '../../../component';

const TEXT_LEFT = -104;
const CELL_SIDE = share(5);
/** Margin around the cells of the list, in which their dots and glows show. */
const CELL_MARGIN = 8;

/** The pot with the earnings, the time since it was emptied, and the time until it is full. */
const pot = skin('potCard', 'card_gold', {
  size: [INNER, 200],
  children: [
    picture('potGlow', 'kit/glow', { size: [230, 230], x: -206, opacity: 200 }),
    picture('pot', 'icon/honey-pot', { size: [148, 148], x: -206 }),
    text('potWords', '已累积产出：', {
      size: [280, 32],
      x: TEXT_LEFT,
      y: 66,
      align: 'left',
    }),
    text('countdownLb', '', {
      size: [280, 56],
      x: TEXT_LEFT,
      y: 24,
      align: 'left',
      fontSize: 48,
    }),
    progressBar('potBar', { size: [280, 20], x: TEXT_LEFT + 140, y: -14, kind: 'gold' }),
    row('gp_buyTime', { size: [380, 64], x: TEXT_LEFT, y: -62, anchor: [0, 0.5], justify: 'start', gap: 8 }, [
      picture('clock', 'icon/hourglass-done', { size: [30, 30] }),
      text('lb_curTime', '', { size: [124, 32], align: 'left', color: look.quiet }),
      button('btn_buyTime', '永久加钟', { small: true, size: [150, 56], fontSize: 22 }),
    ]),
    smallEntrance('btn_firendAdd', '好友助力', 'icon/handshake', { x: 244, y: 36 }),
  ],
});

const rewards = list('ScrollView_reward', {
  size: [INNER + 2 * CELL_MARGIN, 2 * CELL_SIDE + 12 + 2 * CELL_MARGIN],
  padding: [CELL_MARGIN, CELL_MARGIN, CELL_MARGIN, CELL_MARGIN],
  gap: 12,
  cell: itemCell('base_item', { side: CELL_SIDE, tappable: true }),
  empty: emptyView('还没有收益', { icon: 'icon/honey-pot', hint: '每过一分钟就会多一些', height: 240 }),
});

const advert = skin('btn_ad_box', 'card', {
  size: [INNER, 112],
  active: false,
  children: [
    picture('film', 'icon/film-frames', { size: [64, 64], x: -246 }),
    text('lb_ad1', '', { size: [270, 36], x: -60, y: 23 }),
    text('adLimits', '不含活动道具', { size: [270, 28], x: -60, y: -7, fontSize: 20, color: look.quiet }),
    group('adWait', { x: -60, y: -35 }, [
      text('lb_ad2', '', { size: [280, 28], fontSize: 20, color: look.quiet }),
    ]),
    button('btn_ad', '', {
      kind: 'green',
      size: [170, 84],
      x: 203,
      children: [
        caption('adWords', '观看', { size: [140, 34], y: 18, fontSize: 26 }),
        caption('btn_adv_label', '', { size: [150, 28], y: -14, fontSize: 20 }),
      ],
    }),
  ],
});

export default hugPanel('hangupOfflineRewardView', { width: 672, title: '挂机奖励', gap: 16 }, [
  pot,
  text('rewardHeading', '累积产出资源', { size: [INNER, 32], color: look.quiet }),
  rewards,
  advert,
  button('blueButton', '一键领取', { kind: 'gold', size: [400, 100], fontSize: 36 }),
  checkBox('toggle_subscript', '订阅离线收益', { size: [300, 60], active: false }),
]);
