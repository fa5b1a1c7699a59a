import { single } from '#runtime/single';

/** "6元", but "¥6". */
const isSign = (currency: string) => /^\p{Sc}$/u.test(currency);

/** Prices as the player's language writes them. */
export class LanguageUtils {
  static getInstance(): LanguageUtils {
    return single(LanguageUtils);
  }

  /** Empty: no language writes its prices in a way of its own. */
  getLanguage(): string {
    return '';
  }

  getPriceTextByLan(price: number | string, suffix: string): string {
    return this.getPriceTextByLan2(price, suffix).join('');
  }

  /** Price and currency apart, in the order in which they are shown. */
  getPriceTextByLan2(price: number | string, suffix: string): [number | string, number | string] {
    return isSign(suffix) ? [suffix, price] : [price, suffix];
  }
}
