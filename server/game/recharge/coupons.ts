import { ItemLO } from '#config/table/items';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SClientCost_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { ItemType } from '#proxy/proto/PropProto';
import { Market } from '#rules/recharge/goods';
import { readJson } from '#runtime/readJson';
import { demand, ErrorCode } from '../../ErrorCode';
import { take } from '../entities';
import type { Player } from '../Player';
import { deliverGoods } from './deliver';
import { isOfferOpen, readOffer } from './offers';
import { goodsFor } from './shelf';

/** Buys goods with one coupon for them, or with vouchers worth their price. Returns undefined for other items. */
export function payWithItems(
  player: Player,
  code: number,
  num: number,
  goodsId: number,
  extension: string,
): SClientCost_GameDef_S2C | undefined {
  const item = ItemLO.get(code);
  const isCoupon = item?.type === ItemType.EPropTypeRecharge;
  if (!item || !(isCoupon || item.type === ItemType.EPropTypeRechargeGold)) return undefined;
  const goods = goodsFor(player).find(({ id }) => id === goodsId);
  demand(goods && goods.module_id !== Market.Vouchers);
  demand(isCoupon ? readJson<number[]>(item.effect).includes(goodsId) && num === 1 : num === goods.price);
  const offer = readOffer(extension);
  // The time of a gift may have run out while the player was asked whether to pay.
  demand(isOfferOpen(player, goodsId, offer), ErrorCode.NotOpen);
  const cost = take(player, [[EntityType.EEntityTypeItem, code, num]]);
  deliverGoods(player, goods, offer);
  return cost;
}
