import { i18n } from '#runtime/i18n';

const TEN = 10;

/** "8折" or "75折": what is left of the price. Other languages name what is taken off. */
export const discountWords = (percent: number): string =>
  i18n('${0}折', percent % TEN ? percent : percent / TEN, 100 - percent);
