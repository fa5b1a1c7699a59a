import { PopMgr } from '#framework/view/PopMgr';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { i18n } from '#runtime/i18n';

const UNKNOWN = '找不到商品信息';
/** Until the list of goods has come nobody can tell what anything costs. */
const isListed = () => RechargeModule.Ins.goodList.length > 0;

/** What a button that sells for money says, or another text with the price in it. */
export function priceWords(act: ScreenAct, goods: number, words = '${0}元'): string {
  const price = act.priceOf(goods);
  if (price !== undefined) return i18n(words, price);
  return isListed() ? i18n(UNKNOWN) : '···';
}

/** Answers whether the purchase is under way. `reward`: what its order says that it brings. */
export function buyGift(act: ScreenAct, goods: number, gift: number | string, reward?: unknown): boolean {
  if (!isListed()) return false;
  const isSold = act.buy(goods, gift, reward);
  if (!isSold) PopMgr.Ins.show(i18n(UNKNOWN));
  return isSold;
}
