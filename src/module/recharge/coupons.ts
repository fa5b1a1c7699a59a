import { ItemLO } from '#config/table/items';
import { BagModule } from '#module/bag/BagModule';
import { ItemType } from '#proxy/proto/PropProto';
import type { GoodsInfo } from '#rules/recharge/goods';
import { readJson } from '#runtime/readJson';

/** Item that pays for goods, and the number needed. */
export interface Coupon {
  readonly code: number;
  readonly num: number;
}

/** The player's coupon for these goods, or else enough vouchers of one kind; undefined if there is neither. */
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
