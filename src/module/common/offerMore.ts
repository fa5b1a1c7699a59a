import { ShopLO } from '#config/table/shops';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';

/** Opens the shop's dialog for an item, or the ways to get it if no shop sells it. */
export function offerMore(item: BaseEntityDataLoader, add10 = false): void {
  const { goodsId } = item.config as { goodsId?: number };
  if (goodsId && ShopLO.get(goodsId)) item.showBuyView(add10);
  else item.showGetWay(EntityGetWayType.Panel);
}
