import { ShopType_Shop_Enum as Shop } from '#proxy/proto/ShopProto';

/** The shops that share one screen, in the order of their tabs. */
export const shopConfig = [
  { type: Shop.ShopTypeRefresh, name: '黑市商店', icon: 'hd_icon_hssd' },
  { type: Shop.ShopTypeMystery, name: '神秘商店', icon: 'hd_icon_smsd' },
  { type: Shop.ShopTypeDerma, name: '皮肤商店', icon: 'hd_icon_pfsd' },
  { type: Shop.ShopTypeHonour, name: '荣耀商店', icon: 'hd_icon_rysd' },
] as const;
