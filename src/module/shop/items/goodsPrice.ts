import type { ShopLO } from '#config/table/shops';
import { i18n } from '#runtime/i18n';

interface Offer {
  readonly data: ShopLO;
  readonly hasWholeLifeCard?: boolean;
}

const hasOwnPrice = ({ data, hasWholeLifeCard }: Offer) =>
  Boolean(hasWholeLifeCard && data.wholeLifeDiscountDisplay);

/** What this player pays. */
export const priceList = (offer: Offer) =>
  hasOwnPrice(offer) ? offer.data.wholeLifeCosts : offer.data.costs;

/** "7.5折": what is left to pay; empty for the full price. */
export function discountText(offer: Offer): string {
  const { discountDisplay, discountReview, wholeLifeDiscountReview } = offer.data;
  const shown = hasOwnPrice(offer) ? wholeLifeDiscountReview : discountDisplay ? discountReview : 0;
  return percentText(shown || 100);
}

/** Other languages name what is taken off. */
export const percentText = (percent: number): string =>
  percent === 100 ? '' : i18n('${0}折', percent / 10, 100 - percent);
