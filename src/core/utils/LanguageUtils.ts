import { single } from '#runtime/single';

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
    return `${price}${suffix}`;
  }

  /** Price and currency apart, in the order in which they are shown. */
  getPriceTextByLan2(price: number | string, suffix: string): [number | string, string] {
    return [price, suffix];
  }
}
