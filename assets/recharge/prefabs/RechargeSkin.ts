import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { RechargeItem } from '#module/recharge/items/RechargeItem';
import {
  button,
  caption,
  card,
  closeButton,
  emptyView,
  INNER,
  look,
  panel,
  picture,
  row,
  share,
  skin,
  tabBar,
  text,
  titleBar,
  wideList,
} from '../../component';
import { vipProgress } from '../vipProgress';

const WIDTH = share(3);
/** Height of a cell: three rows fit below the tabs. */
const HEIGHT = 232;

const price = skin('price', 'btn_gold_small', {
  size: [WIDTH - 24, 72],
  y: -70,
  children: [
    row('priceLine', { size: [WIDTH - 44, 40], y: 3, gap: 4 }, [
      picture('img_price_icon', '', { size: [32, 32], active: false }),
      text('blb_price', '', { size: [WIDTH - 60, 40], fontSize: 28, color: '#6b3a10' }),
    ]),
  ],
});

const bonus = skin('gp_double', 'tag_6', {
  size: [112, 36],
  x: 64 - WIDTH / 2,
  y: 94,
  children: [
    row('bonusLine', { size: [100, 32], gap: 6 }, [
      caption('bonusWord', '赠', { fontSize: 22, outline: false, color: look.paper }),
      caption('blb_extnum', '', { fontSize: 22, outline: false, color: look.paper }),
    ]),
  ],
});

const obtained = row('obtained', { size: [WIDTH - 16, 34], y: -19, gap: 6 }, [
  caption('obtainWord', '可获得', { fontSize: 20 }),
  picture('img_canGet', '', { size: [28, 28] }),
  caption('blb_obtain', '', { fontSize: 24 }),
]);

const cell: NodeSpec = {
  name: 'RechargeView_RechargeItem',
  size: [WIDTH, HEIGHT],
  parts: [use(GameButton), use(RechargeItem)],
  children: [
    skin('img_bg', 'cell_2', { size: [WIDTH, HEIGHT] }),
    picture('shine', 'kit/glow', { size: [170, 170], y: 40, opacity: 170 }),
    picture('img_icon', '', { size: [92, 92], y: 42 }),
    obtained,
    price,
    bonus,
  ],
};

const line = { size: [INNER - 48, 36], fontSize: 22 } as const;

export default panel('rechargeView', { size: [672, 1120], at: [0, -8], close: false }, [
  vipProgress('gp_1', button('btn_oppr', 'VIP特权', { size: [136, 80], x: 220, fontSize: 26 })),
  card('gp_2', { top: 72, center: [0, undefined], size: [INNER, 132], active: false }, [
    text('lb_2', 'PS:金券可用于游戏内的其他充值礼包抵扣', { ...line, y: 24 }),
    text('lb_3', '', { ...line, y: -24, color: look.quiet }),
  ]),
  tabBar('tabbar', 2, { top: 216 }),
  wideList('content', {
    cell,
    top: 220,
    bottom: 84,
    empty: emptyView('暂时没有商品', { icon: 'icon/shopping-cart' }),
  }),
  text('lb_test', '测试支付：不会扣款', {
    bottom: 32,
    center: [0, undefined],
    size: [INNER, 40],
    fontSize: 22,
    color: look.quiet,
  }),
  titleBar('lb_title'),
  closeButton('img_close'),
]);
