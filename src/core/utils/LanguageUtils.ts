import { single } from '#runtime/single';

/** Whether a currency is a sign, which stands before the price ("¥6"), or a word, which follows it ("6元"). */
const isSign = (currency: string) => /^\p{Sc}$/u.test(currency);

/** Prices as the player's language writes them. */
export class LanguageUtils {
  static getInstance(): LanguageUtils {
    return single(LanguageUtils);
  }

  /** Always empty, as no language has a price format of its own. */
  getLanguage(): string {
    return '';
  }

  getPriceTextByLan(price: number | string, suffix: string): string {
    return this.getPriceTextByLan2(price, suffix).join('');
  }

  /** Price and currency as separate texts, in the order in which they are shown. */
  getPriceTextByLan2(price: number | string, suffix: string): [number | string, number | string] {
    return isSign(suffix) ? [suffix, price] : [price, suffix];
  }
}
