import { TimerManager } from '#core/utils/time/TimerManager';

/** More room in the pot, for good. */
export interface TimeOffer {
  readonly code: number;
  /** What the recharge calls it. */
  readonly goodsId: number;
  /** Seconds that it adds. */
  readonly seconds: number;
}

export interface TimeSale {
  /** In server seconds. */
  readonly endDt: number;
  /** The offers as a JSON text: [code, goods id, …, seconds] each. */
  readonly content: string;
  /** The codes of those that the player has bought. */
  readonly bought: readonly number[];
}

/**
 * The sale of more time. The activities tell of it and the recharge sells it: each puts its part in. Until then nothing
 * is for sale.
 */
export const offlineTimeSale = {
  current: (): TimeSale | undefined => undefined,
  /** What an offer costs, as the player reads it; nothing while it can't be bought. */
  priceOf: (_offer: TimeOffer): string | undefined => undefined,
  /** Starts the payment; false when there are no such goods. */
  buy: (_offer: TimeOffer): boolean => false,
};

/** Whether more time is on sale at all, bought or not. */
export function isSaleOn(): boolean {
  const sale = offlineTimeSale.current();
  return sale !== undefined && TimerManager.getServerTime() < sale.endDt;
}

/** What the player may still buy, in the order of the sale. */
export function offersLeft(): TimeOffer[] {
  const sale = offlineTimeSale.current();
  if (!sale || !isSaleOn()) return [];
  return readOffers(sale.content).filter(({ code }) => !sale.bought.includes(code));
}

/** What can't be read is no offer. */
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
