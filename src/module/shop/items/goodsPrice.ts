import type { ShopLO } from '#config/table/shops';
import { i18n } from '#runtime/i18n';

interface Offer {
  readonly data: ShopLO;
  readonly hasWholeLifeCard?: boolean;
}

const hasOwnPrice = ({ data, hasWholeLifeCard }: Offer) =>
  Boolean(hasWholeLifeCard && data.wholeLifeDiscountDisplay);

/** Costs for this player, which can differ with the lifetime card. */
export const priceList = (offer: Offer) =>
  hasOwnPrice(offer) ? offer.data.wholeLifeCosts : offer.data.costs;

/** Discount label such as "7.5折", which means 75 % of the price; empty for the full price. */
export function discountText(offer: Offer): string {
  const { discountDisplay, discountReview, wholeLifeDiscountReview } = offer.data;
  const shown = hasOwnPrice(offer) ? wholeLifeDiscountReview : discountDisplay ? discountReview : 0;
  return percentText(shown || 100);
}

/** Discount label for a price in percent. Chinese names the rest to pay, other languages the part taken off. */
export const percentText = (percent: number): string =>
  percent === 100 ? '' : i18n('${0}折', percent / 10, 100 - percent);
