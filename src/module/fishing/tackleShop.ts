import { followItem, RESOURCE_BAR_WAY_CONFIG } from '#module/common/ResourceBarConfig';
import { ShopMgr } from '#module/shop/ShopMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { ShopType } from '#proxy/proto/ShopProto';

/** Parts, order tickets and wax are sold for fish coins: a plus beside them leads to the shop. */
const goods = [30000020, 30000228, 30000229];

export const openTackleShop = () => ShopMgr.Ins.openByType({ shopType: ShopType.ShopTypeBait });
const ways = RESOURCE_BAR_WAY_CONFIG[EntityType.EEntityTypeItem] ?? {};
for (const code of goods) ways[code] = followItem(code, openTackleShop);
