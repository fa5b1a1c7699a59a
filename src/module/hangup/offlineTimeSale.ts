import { TimerManager } from '#core/utils/time/TimerManager';

/** An offer that permanently raises the time for which offline earnings accumulate. */
export interface TimeOffer {
  readonly code: number;
  /** Id of the offer in the recharge. */
  readonly goodsId: number;
  /** Seconds that the offer adds. */
  readonly seconds: number;
}

export interface TimeSale {
  /** End of the sale, as server time in seconds. */
  readonly endDt: number;
  /** The offers as a JSON text: [code, goods id, …, seconds] each. */
  readonly content: string;
  /** Codes of the offers that the player has bought. */
  readonly bought: readonly number[];
}

/**
 * The sale of earning time. The activities replace `current`, and the recharge the other functions. Until then nothing
 * is for sale.
 */
export const offlineTimeSale = {
  current: (): TimeSale | undefined => undefined,
  /** Price of an offer as shown to the player; undefined if it can't be bought. */
  priceOf: (_offer: TimeOffer): string | undefined => undefined,
  /** Starts the payment; false when there are no such goods. */
  buy: (_offer: TimeOffer): boolean => false,
};

/** Whether the sale is running, even if the player has bought everything. */
export function isSaleOn(): boolean {
  const sale = offlineTimeSale.current();
  return sale !== undefined && TimerManager.getServerTime() < sale.endDt;
}

/** Offers that the player can still buy, in the order of the sale. */
export function offersLeft(): TimeOffer[] {
  const sale = offlineTimeSale.current();
  if (!sale || !isSaleOn()) return [];
  return readOffers(sale.content).filter(({ code }) => !sale.bought.includes(code));
}

/** Parses the offers, leaving out invalid ones. */
function readOffers(content: string): TimeOffer[] {
  let offers: unknown;
  try {
    offers = JSON.parse(content);
  } catch {
    return [];
  }
  if (!Array.isArray(offers)) return [];
  return offers.flatMap((offer) => {
    const [code, goodsId, , seconds] = Array.isArray(offer) ? offer.map(Number) : [];
    return code && goodsId && seconds > 0 ? [{ code, goodsId, seconds }] : [];
  });
}
