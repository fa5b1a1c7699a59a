import { PopMgr } from '#framework/view/PopMgr';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { i18n } from '#runtime/i18n';

const UNKNOWN_GOODS = '找不到商品信息';
/** Whether the list of goods has arrived, which has the prices. */
const hasPrices = () => RechargeModule.Ins.goodList.length > 0;

/** Returns the price as a text for a button. `template`: another text that contains the price. */
export function priceWords(act: ScreenAct, goods: number, template = '${0}元'): string {
  const price = act.priceOf(goods);
  if (price !== undefined) return i18n(template, price);
  return hasPrices() ? i18n(UNKNOWN_GOODS) : '···';
}

/** Starts a purchase, and returns whether it has started. `reward`: content of the gift, if the order names it. */
export function buyGift(act: ScreenAct, goods: number, gift: number | string, reward?: unknown): boolean {
  const isSold = act.buy(goods, gift, reward);
  if (!isSold) PopMgr.Ins.show(i18n(hasPrices() ? UNKNOWN_GOODS : '尚未获取信息，请稍后再试'));
  return isSold;
}
