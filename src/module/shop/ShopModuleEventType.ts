import type { SShopInfo_Shop_S2C } from '#proxy/proto/ShopProto';

export enum ShopModuleEventType {
  /** [what the shop offers now] */
  SHOP_INFO_UPDATE = 1,
}

/** What they carry. */
export interface ShopEvents {
  [ShopModuleEventType.SHOP_INFO_UPDATE]: [info: SShopInfo_Shop_S2C];
}
