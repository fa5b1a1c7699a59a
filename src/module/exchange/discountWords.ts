import { i18n } from '#runtime/i18n';

/** Chinese counts discounts in tenths of the price. */
const PERCENT_PER_TENTH = 10;

/** Chinese names what is left of the price ("8折" is 80%, "75折" is 75%), other languages what is taken off. */
export const discountWords = (percent: number): string =>
  i18n('${0}折', percent % PERCENT_PER_TENTH ? percent : percent / PERCENT_PER_TENTH, 100 - percent);
