import type { SShopInfo_Shop_S2C } from '#proxy/proto/ShopProto';

export enum ShopModuleEventType {
  /** A shop's offers have arrived or changed. */
  SHOP_INFO_UPDATE = 1,
}

/** Values of each event. */
export interface ShopEvents {
  [ShopModuleEventType.SHOP_INFO_UPDATE]: [info: SShopInfo_Shop_S2C];
}
