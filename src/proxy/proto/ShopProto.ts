import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

export enum ShopType_Shop_Enum {
  /** The black market. */
  ShopTypeRefresh = 1,
  ShopTypeMystery = 2,
  ShopTypeDerma = 3,
  ShopTypeHonour = 4,
  ShopTypeNihility = 5,
  ShopTypeHeroChallenge = 6,
  ShopTypeHeroSpirit = 7,
  ShopTypeNationalDay = 8,
  ShopTypeBait = 9,
  ShopTypeToyGash = 10,
}
export { ShopType_Shop_Enum as ShopType };

/** How a shop changes its goods. */
export enum ShopWorkType_Shop_Enum {
  None = 0,
  FreeAndBuyRefresh = 1,
  NoneGridRefresh = 2,
}
export { ShopWorkType_Shop_Enum as ShopWorkType };

/** Condition for buying a goods row. */
export enum ShopItemUnlockType_Shop_Enum {
  None = 0,
}

/** `ShopType_Shop_Enum` */
const shop = { type: optional(1, 'uint32') };

const stocked = { err: optional(1, 'uint32'), shopInfo: optional(2, () => SShopInfo_Shop_S2C) };

const bought = {
  ...stocked,
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
};

/** A place in a shop and the goods in it. */
export class SBuyRecord_Shop_S2C extends message({
  /** The goods. */
  id: optional(1, 'uint32'),
  grid: optional(2, 'uint32'),
  /** Number of these goods that the player has bought. */
  num: optional(3, 'uint32'),
}) {}

export class SShopInfo_Shop_S2C extends message({
  ...shop,
  buyRecords: repeated(2, () => SBuyRecord_Shop_S2C),
  /** Free refreshes left. */
  count: optional(3, 'uint32'),
  /** Paid refreshes made. */
  buyCount: optional(4, 'uint32'),
  /** Number of refreshes for an advertisement today, and the time of the last one in server seconds. */
  adRefreshTimes: optional(5, 'uint32'),
  adRefreshDt: optional(6, 'uint64'),
  autoBuyInfo: optional(7, () => AutoBuyInfo_Shop_S2C),
}) {}

export class GetShopInfo_Shop_C2S extends message(shop) {}

export class GetShopInfoR_Shop_S2C extends message(stocked) {}

export class BuyGoods_Shop_C2S extends message({
  ...shop,
  id: optional(2, 'uint32'),
  num: optional(3, 'uint32'),
  grid: optional(4, 'uint32'),
}) {}

export class BuyGoodsR_Shop_S2C extends message(bought) {}

/** Free while free refreshes are left, else paid. */
export class RefreshGoods_Shop_C2S extends message(shop) {}

export class RefreshGoodsR_Shop_S2C extends message({
  ...stocked,
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

/** A shop has new goods. */
export class ShopRefreshP_Shop_S2C extends message(shop) {}

export class BuyInfo_Shop_S2C extends message({
  id: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
  grid: optional(3, 'uint32'),
}) {}

export class BuyGoodsBatch_Shop_C2S extends message({
  ...shop,
  list: repeated(2, () => BuyInfo_Shop_S2C),
}) {}

export class BuyGoodsBatchR_Shop_S2C extends message(bought) {}

export class SetAutoBuyGoods_Shop_C2S extends message({ ...shop, autoBuyIds: repeated(2, 'uint32') }) {}

export class SetAutoBuyGoodsR_Shop_S2C extends message(stocked) {}

export class SetAutoSwitch_Shop_C2S extends message({ ...shop, autoSwitch: optional(2, 'bool') }) {}

export class SetAutoSwitchR_Shop_S2C extends message(stocked) {}

export class AutoBuyInfo_Shop_S2C extends message({
  autoSwitch: optional(1, 'bool'),
  /** The goods to buy. */
  autoBuyIds: repeated(2, 'uint32'),
  /** Time at which the present goods were bought; 0: not yet. */
  autoBuyDt: optional(3, 'uint64'),
}) {}

/** Refreshes the goods for a watched advertisement. */
export class RefreshGoodsByAD_Shop_C2S extends message(shop) {}

export class RefreshGoodsByADR_Shop_S2C extends message(stocked) {}
