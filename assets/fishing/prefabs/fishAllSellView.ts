/*
 * A panel for selling many fish at once: five tabs, a list of fish with a sell button in each row,
 * and a card with the total price and the buttons for the whole selection.
 */
import { FishingBoxAttrSubItemRenderComponent } from '#module/fishing/component/FishingBoxAttrSubItemRenderComponent';
import {
  button,
  card,
  emptyView,
  fullPanel,
  INNER,
  look,
  picture,
  tabBar,
  text,
  wideList,
} from '../../component';
import { fishRow } from '../kit/fishRow';

/**
 * Passed to `fishRow` as its action; at 132 wide it ends 16 inside the row.
 */
const sell = button('btn_sell', '出 售', { x: INNER / 2 - 82, size: [132, 80], fontSize: 28 });

/**
 * The sale card ends at 32 + 120 = 152, which leaves 16 below the list.
 */
export default fullPanel('fishAllSellView', '批量出售鱼', [
  tabBar('tabbar', 5, { top: 72 }),
  wideList('fishes', {
    cell: fishRow('boxedFish', FishingBoxAttrSubItemRenderComponent, sell),
    top: 168,
    bottom: 168,
    empty: emptyView('暂无匹配鱼', { icon: 'thing/fish_bowl' }),
  }),
  card('sale', { bottom: 32, center: [0, undefined], size: [INNER, 120] }, [
    text('saleWords', '出售后可获得', {
      align: 'left',
      x: 24 - INNER / 2,
      y: 24,
      size: [240, 36],
      color: look.quiet,
    }),
    picture('coin', 'thing/fish_coin', { x: 46 - INNER / 2, y: -22, size: [44, 44] }),
    text('lb_price', '', { align: 'left', x: 76 - INNER / 2, y: -22, size: [180, 44], fontSize: 32 }),
    button('btn_choose_all', '全选', { x: INNER / 2 - 290, size: [116, 80], fontSize: 26 }),
    button('btn_sell_all', '出售', { x: INNER / 2 - 120, size: [200, 88], kind: 'gold' }),
  ]),
]);
