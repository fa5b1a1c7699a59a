import { type NodeSpec, use } from '#engine/prefab/build';
import { PrivilegeItem } from '#module/recharge/component/PrivilegeItem';
import { VipDescIine } from '#module/recharge/component/VipDescIine';
import { VipPage } from '#module/recharge/component/VipPage';
import {
  button,
  card,
  costButton,
  fullPanel,
  group,
  INNER,
  itemCell,
  look,
  picture,
  richText,
  row,
  rows,
  skin,
  text,
  wideList,
} from '../../component';
import { vipProgress } from '../vipProgress';

const [LEVEL_WIDTH, GAP, TOP] = [136, 12, 216];
const PAGE = INNER - LEVEL_WIDTH - GAP;
const LINE = PAGE - 48;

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
  size: [LINE, 34],
  parts: [use(VipDescIine)],
  children: [
    richText('lb_desc', '', { fontSize: 22, maxWidth: LINE, anchor: [0, 0.5], x: -LINE / 2, align: 'left' }),
  ],
};

const oldPrice = row('oldPrice', { y: 66, size: [LINE, 36], gap: 6 }, [
  text('showNode1', '原价', { size: [70, 32], fontSize: 22, color: look.quiet }),
  picture('icon_price_origin', '', { size: [30, 30] }),
  group('origin', { size: [90, 32] }, [
    text('lb_price_origin', '', { size: [90, 32], fontSize: 24, color: look.quiet }),
    skin('showNode2', 'bar_red', { size: [84, 5] }),
  ]),
]);

const page = card('RechargeView_VipPage', { top: TOP, bottom: 32, right: 32, size: [PAGE, 872] }, [
  text('lb_title', '', { top: 20, size: [LINE, 48], fontSize: 32, center: [0, undefined] }),
  rows('list_desc', { cell: privilege, top: 84, size: [LINE, 368], center: [0, undefined], gap: 12 }),
  text('giftTitle', '等级礼包', { bottom: 356, size: [LINE, 40], fontSize: 28, center: [0, undefined] }),
  rows('gp_reward', {
    cell: itemCell('gift', { side: 104, tappable: true }),
    horizontal: true,
    justify: 'center',
    gap: 16,
    bottom: 230,
    size: [LINE, 112],
    center: [0, undefined],
  }),
  group('node_price', { bottom: 24, size: [LINE, 180], center: [0, undefined] }, [
    oldPrice,
    costButton('node_buy', '兑 换', { kind: 'gold', size: [254, 92], y: -20 }),
  ]),
  text('lb_lock_tip', '', {
    bottom: 70,
    size: [LINE, 72],
    fontSize: 24,
    color: look.lack,
    center: [0, undefined],
  }),
]);

export default fullPanel('vipView', 'VIP特权', [
  vipProgress(
    'gp_vip',
    button('btn_goRecharge', '充 值', { kind: 'gold', size: [136, 80], x: 220, fontSize: 28 }),
  ),
  wideList('scl_vip', { cell: level, left: 24, top: TOP, bottom: 32, size: [LEVEL_WIDTH, 872] }),
  { ...page, parts: [...(page.parts ?? []), use(VipPage)] },
]);
