import { RefreshShopLO, ShopLO } from '#config/table/shops';
import { samples } from '#framework/view/samples';
import { ShopType } from '#proxy/proto/ShopProto';
import type { ShopUIItemData } from './items/ShopUIItem';
import { ShopModule } from './ShopModule';
import * as views from './views';

const shopType = ShopType.ShopTypeRefresh;

const goods = (): ShopUIItemData[] =>
  RefreshShopLO.store
    .getValues()
    .filter((row) => row.shopType === shopType)
    .flatMap(({ id, grid }) => {
      const data = ShopLO.get(id);
      return data ? [{ data, shopType, grid }] : [];
    });

export default samples(views, {
  ShopRefreshView() {
    ShopModule.Ins.getShopInfo(shopType);
    return { shopType };
  },
  ShopAutoBuyPanel: () => ({ info: goods() }),
  ShopBuyNumView() {
    const [{ data, grid }] = goods();
    return { shopConfig: data, type: shopType, id: data.id, grid, costs: data.costs.entites };
  },
});
