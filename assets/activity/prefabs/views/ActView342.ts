import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView342PlayerPbDiscountComponent } from '#module/exchange/items/ActView342PlayerPbDiscountComponent';
import {
  activityRow,
  caption,
  card,
  costButton,
  EVENT_BODY,
  EVENT_FOOT,
  emptyView,
  eventPage,
  INNER,
  itemCell,
  look,
  playerHead,
  row,
  rows,
  sectionBar,
  skin,
  text,
  wideList,
} from '../../../component';

const [STAGE_HEIGHT, BAR_HEIGHT] = [230, 134];
const BAR_WIDTH = 480;
const half = INNER / 2;

const discount: NodeSpec = {
  name: 'discountMark',
  size: [100, 34],
  parts: [use(ActView342PlayerPbDiscountComponent)],
  children: [caption('markWords', '', { size: [92, 32], fontSize: 22 })],
};

export default eventPage('ActView342', [
  skin('groupStage', 'stage', {
    size: [INNER, STAGE_HEIGHT],
    top: EVENT_BODY,
    center: [0, undefined],
    children: [
      rows('groupRewards', {
        size: [310, 96],
        x: 176 - half,
        y: 34,
        gap: 12,
        horizontal: true,
        justify: 'center',
        cell: itemCell('groupReward', { side: 92, tappable: true }),
      }),
      row('groupLine', { size: [330, 60], x: 186 - half, y: -66, gap: 8, justify: 'start' }, [
        rows('headList', {
          size: [0, 52],
          horizontal: true,
          gap: 4,
          hugs: true,
          cell: playerHead('buyerHead', { size: [52, 52] }),
        }),
        caption('lb_group', '', { fontSize: 20 }),
      ]),
      caption('groupWords', '拼团价', { size: [120, 32], x: half - 190, y: 84, fontSize: 24 }),
      skin('discountTag', 'tag_6', {
        size: [92, 44],
        x: half - 74,
        y: 84,
        children: [caption('lb_discount', '', { size: [84, 38], fontSize: 26, outline: false })],
      }),
      costButton('btn_buy', '', { kind: 'gold', size: [220, 100], x: half - 128, y: 2, fontSize: 30 }),
      caption('lb_limit', '', { size: [236, 32], x: half - 128, y: -72, fontSize: 20 }),
    ],
  }),
  card(
    'groupCard',
    { size: [INNER, BAR_HEIGHT], top: EVENT_BODY + STAGE_HEIGHT + 12, center: [0, undefined] },
    [
      rows('discountList', {
        cell: discount,
        size: [BAR_WIDTH, 34],
        y: 38,
        anchor: [0, 0.5],
        horizontal: true,
        gap: 0,
      }),
      sectionBar('groupBar', { size: [BAR_WIDTH, 28], y: 2 }),
      text('refundWords', '*活动结束将邮件返还超出最终定价的点券', {
        size: [INNER - 40, 30],
        y: -42,
        fontSize: 20,
        color: look.quiet,
      }),
    ],
  ),
  wideList('giftList', {
    cell: activityRow(),
    top: EVENT_BODY + STAGE_HEIGHT + BAR_HEIGHT + 24,
    bottom: EVENT_FOOT,
    empty: emptyView('暂无已解锁礼包', { icon: 'icon/wrapped-gift' }),
  }),
]);
