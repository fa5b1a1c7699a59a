import { followItem, RESOURCE_BAR_WAY_CONFIG } from '#module/common/ResourceBarConfig';
import { ShopMgr } from '#module/shop/ShopMgr';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { ShopType_Shop_Enum } from '#proxy/proto/ShopProto';

/** Parts, order tickets and wax are sold for fish coins: a plus beside them leads to the shop. */
const goods = [30000020, 30000228, 30000229];

const openTackleShop = () => ShopMgr.Ins.openByType({ shopType: ShopType_Shop_Enum.ShopTypeBait });
const ways = RESOURCE_BAR_WAY_CONFIG[EEntityType_Common_Enum.EEntityTypeItem] ?? {};
for (const code of goods) ways[code] = followItem(code, openTackleShop);
