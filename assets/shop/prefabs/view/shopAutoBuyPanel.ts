import { type NodeSpec, use } from '#engine/prefab/build';
import { ShopAutoBuyItem } from '#module/shop/items/ShopAutoBuyItem';
import {
  button,
  caption,
  checkBox,
  fullPanel,
  INNER,
  itemCell,
  look,
  resourceItem,
  skin,
  text,
  wideList,
} from '../../../component';

const HEIGHT = 124;

/** A good, its price, and a tick. */
const row: NodeSpec = {
  name: 'autoBuyItem',
  size: [INNER, HEIGHT],
  parts: [use(ShopAutoBuyItem)],
  children: [
    skin('ground', 'card', { size: [INNER, HEIGHT] }),
    itemCell('scaleItem', { side: 96, x: -238 }),
    skin('gp_discount', 'tag_6', {
      size: [68, 38],
      x: -268,
      y: 40,
      angle: 8,
      active: false,
      children: [
        caption('blb_discount', '', { size: [62, 32], fontSize: 22, outline: false, color: look.paper }),
      ],
    }),
    text('item_name', '', { x: -170, y: 24, size: [340, 36], align: 'left' }),
    resourceItem('costBar', { x: -90, y: -26 }, true),
    checkBox('check_autoBuy', '', { x: 240 }),
  ],
};

export default fullPanel('shopAutoBuyPanel', '自动购买列表', [
  text('hint', '勾选道具会在下次刷新时自动消耗资源购买', {
    top: 72,
    center: [0, undefined],
    size: [INNER, 40],
    fontSize: 22,
    color: look.quiet,
  }),
  wideList('list_items', { cell: row, top: 124, bottom: 148 }),
  button('btn_save', '保 存', { kind: 'gold', bottom: 32, center: [0, undefined], size: [320, 96] }),
]);
