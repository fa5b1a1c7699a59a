import { ItemLO } from '#config/table/items';
import { BagModule } from '#module/bag/BagModule';
import { ItemType } from '#proxy/proto/PropProto';
import type { GoodsInfo } from '#rules/recharge/goods';
import { readJson } from '#runtime/readJson';

/** So many of an item that pay for goods. */
export interface Coupon {
  readonly code: number;
  readonly num: number;
}

/** What the player owns to pay with: a coupon for these very goods, else enough vouchers of one kind. */
export function couponFor({ id, price }: GoodsInfo): Coupon | undefined {
  const bag = BagModule.Ins;
  const coupon = ItemLO.store
    .getValues()
    .find(
      (item) =>
        item.type === ItemType.EPropTypeRecharge &&
        bag.getItemNumByID(item.id) > 0 &&
        readJson<number[]>(item.effect).includes(Number(id)),
    );
  if (coupon) return { code: coupon.id, num: 1 };
  const voucher = bag.getItemByType(ItemType.EPropTypeRechargeGold).find(({ hasNum }) => hasNum >= price);
  return voucher && { code: voucher.code, num: price };
}
