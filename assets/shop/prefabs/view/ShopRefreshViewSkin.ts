import { type NodeSpec, use } from '#engine/prefab/build';
import { ShopUIItem } from '#module/shop/items/ShopUIItem';
import {
  button,
  checkBox,
  costButton,
  emptyView,
  fullPanel,
  goodsCell,
  group,
  INNER,
  look,
  model,
  resourceBar,
  share,
  skin,
  tabBar,
  text,
  timer,
  wideList,
} from '../../../component';

const goods: NodeSpec = {
  name: 'shopItem',
  size: [share(3), 276],
  parts: [use(ShopUIItem)],
  children: [goodsCell('goods')],
};

const bubble = skin('Image_fresh', 'bubble', {
  size: [300, 64],
  x: 40,
  y: 42,
  children: [text('freshWords', '新货到啦，先到先得！', { size: [268, 40], fontSize: 22, y: 3 })],
});

const keeper = skin('counter', 'stage', {
  top: 72,
  center: [0, undefined],
  size: [INNER, 168],
  children: [
    model('heroModel', 'shop/spine/shangdian_01/shangdian_01', {
      animation: 'daiji',
      x: -212,
      y: -72,
      scale: 0.33,
    }),
    bubble,
    resourceBar('resourceBar', { x: 96, y: -46, size: [400, 50], justify: 'center', gap: 30 }),
  ],
});

const bottomLine = { bottom: 28, size: [0, 84] } as const;

export default fullPanel(
  'shopRefreshView',
  '黑 市',
  [
    keeper,
    tabBar('tabbar', 4, { top: 256 }),
    wideList('list_items', {
      cell: goods,
      top: 352,
      bottom: 128,
      empty: emptyView('暂时没有货物', { icon: 'icon/shopping-cart', hint: '过一会儿再来看看吧' }),
    }),
    group('gp_autoBuy', { ...bottomLine, left: 32, size: [304, 84] }, [
      checkBox('check_autoBuy', '自动购买', { x: -152, size: [168, 80] }),
      button('btn_autoBuy', '自动列表', { small: true, x: 88, size: [128, 64], fontSize: 22 }),
    ]),
    group('gp_time', { center: [58, undefined], bottom: 28, size: [108, 84] }, [
      text('lb_refresh_left', '刷新时间', { size: [108, 28], fontSize: 20, color: look.quiet }),
      timer('lb_time', { y: -15, size: [108, 30], fontSize: 22 }),
    ]),
    costButton('btn_refresh', '刷新', { bottom: 28, right: 32, size: [184, 84], fontSize: 26 }),
  ],
  { help: true },
);
