import { type NodeSpec, use } from '#engine/prefab/build';
import { PrivilegeItem } from '#module/recharge/component/PrivilegeItem';
import { VipDescIine } from '#module/recharge/component/VipDescIine';
import { VipPage } from '#module/recharge/component/VipPage';
import {
  button,
  card,
  costButton,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  group,
  INNER,
  itemCell,
  look,
  picture,
  richText,
  row,
  rows,
  scroll,
  skin,
  text,
  wideList,
} from '../../../component';
import { vipProgress } from '../../../recharge/vipProgress';

const [LEVEL_WIDTH, GAP, HEAD_HEIGHT] = [136, 12, 132];
const TOP = EVENT_BODY + HEAD_HEIGHT + GAP;
const HEIGHT = 1036 - TOP - EVENT_FOOT;
const PAGE_WIDTH = INNER - LEVEL_WIDTH - GAP;
const LINE_WIDTH = PAGE_WIDTH - 48;

const level: NodeSpec = {
  name: 'item',
  size: [LEVEL_WIDTH, 86],
  parts: [use(PrivilegeItem)],
  children: [
    skin('node_normal', 'btn_brown_small', { size: [LEVEL_WIDTH, 86] }),
    skin('node_select', 'btn_coral_small', { size: [LEVEL_WIDTH, 86] }),
    picture('medal', 'kit/round_gold', { x: -40, y: 3, size: [42, 44] }),
    text('item_name', '', { x: -40, y: 4, size: [34, 32], fontSize: 22, color: '#6b3a10' }),
    text('lb_level', '', { x: 22, y: 3, size: [76, 36], fontSize: 24 }),
    picture('lock', 'kit/lock', { x: 52, y: 26, size: [30, 30] }),
  ],
};

const privilege: NodeSpec = {
  name: 'privilege',
  size: [LINE_WIDTH, 34],
  parts: [use(VipDescIine)],
  children: [
    richText('lb_desc', '', {
      fontSize: 22,
      maxWidth: LINE_WIDTH,
      x: -LINE_WIDTH / 2,
      align: 'left',
    }),
  ],
};

const oldPrice = row('oldPrice', { y: 58, size: [LINE_WIDTH, 36], gap: 6 }, [
  text('showNode1', '原价', { size: [70, 32], fontSize: 22, color: look.quiet }),
  picture('icon_price_origin', '', { size: [30, 30] }),
  group('origin', { size: [90, 32] }, [
    text('lb_price_origin', '', { size: [90, 32], fontSize: 24, color: look.quiet }),
    skin('showNode2', 'bar_red', { size: [84, 5] }),
  ]),
]);

const page = card(
  'RechargeView_VipPage',
  { top: TOP, bottom: EVENT_FOOT, right: 32, size: [PAGE_WIDTH, HEIGHT], parts: [use(VipPage)] },
  [
    text('lb_title', '', { top: 16, size: [LINE_WIDTH, 44], fontSize: 32, center: [0, undefined] }),
    scroll(
      'scroll',
      { top: 66, bottom: 336, size: [LINE_WIDTH, 270], center: [0, undefined] },
      rows('list_desc', { cell: privilege, size: [LINE_WIDTH, 270], anchor: [0.5, 1], gap: 4, hugs: true }),
    ),
    text('giftTitle', '等级礼包', {
      bottom: 294,
      size: [LINE_WIDTH, 36],
      fontSize: 26,
      center: [0, undefined],
    }),
    rows('gp_reward', {
      cell: itemCell('gift', { side: 104, tappable: true }),
      horizontal: true,
      justify: 'center',
      gap: 16,
      bottom: 180,
      size: [LINE_WIDTH, 112],
      center: [0, undefined],
    }),
    group('node_price', { bottom: 16, size: [LINE_WIDTH, 152], center: [0, undefined] }, [
      oldPrice,
      costButton('node_buy', '兑 换', { kind: 'gold', size: [254, 92], y: -24 }),
    ]),
    text('lb_lock_tip', '', {
      bottom: 70,
      size: [LINE_WIDTH, 72],
      fontSize: 24,
      color: look.lack,
      center: [0, undefined],
    }),
  ],
);

const head = vipProgress(
  'gp_vip',
  button('btn_goRecharge', '充 值', { kind: 'gold', size: [136, 80], x: 220, fontSize: 28 }),
);

export default eventPage('ActView94', [
  { ...head, widget: { ...head.widget, top: EVENT_BODY } },
  wideList('scl_vip', { cell: level, left: 24, top: TOP, bottom: EVENT_FOOT, size: [LEVEL_WIDTH, HEIGHT] }),
  page,
]);
