import { ShopType } from '#proxy/proto/ShopProto';

/** The shops that share one screen, in the order of their tabs. */
export const shopConfig = [
  { type: ShopType.ShopTypeRefresh, name: '黑市商店', icon: 'hd_icon_hssd' },
  { type: ShopType.ShopTypeMystery, name: '神秘商店', icon: 'hd_icon_smsd' },
  { type: ShopType.ShopTypeDerma, name: '皮肤商店', icon: 'hd_icon_pfsd' },
  { type: ShopType.ShopTypeHonour, name: '荣耀商店', icon: 'hd_icon_rysd' },
] as const;
