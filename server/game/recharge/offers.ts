import { readJson } from '#runtime/readJson';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import type { Owner } from '../part';
import type { Realm } from '../people/Person';
import { isPriceOnly } from './shelf';

/** An activity's gift that goods are bought for. The goods tell which one. */
export interface Offer {
  readonly activity: number;
  /** When it was ordered, in server time, but at most a day before the payment; undefined for now. */
  readonly dt?: number;
}

/** The player who pays, online or not. */
export type Buyer = Owner & Realm;

/** How activities sell their gifts. Set by `activities/sales.ts`, which knows the players' records. */
export const giftSales: {
  /** Whether the buyer can order the gift now. The goods and the activity come from the client. */
  isOpen(buyer: Buyer, goods: number, offer: Offer): boolean;
  /** Whether the purchase limit was reached after the order. The payment is then refused. */
  isSoldOut(buyer: Buyer, goods: number, offer: Offer): boolean;
  /** Counts a paid gift, even if it has closed since, and returns its content. */
  bring(player: Player, goods: number, offer: Offer): readonly Amount[];
} = { isOpen: () => false, isSoldOut: () => false, bring: () => [] };

/** Reads the offer of an order; undefined for plain goods. */
export function readOffer(extension: string): Offer | undefined {
  const activity = Number(activityIn(extension));
  return activity ? { activity } : undefined;
}

function activityIn(text: string): unknown {
  try {
    const json = text.startsWith('%') ? decodeURIComponent(text) : text;
    return readJson<{ activityType?: unknown } | undefined>(json)?.activityType;
  } catch {
    return undefined;
  }
}

export const isOfferOpen = (buyer: Buyer, goods: number, offer: Offer | undefined): boolean =>
  offer ? giftSales.isOpen(buyer, goods, offer) : !isPriceOnly(goods);

export const isSoldOut = (buyer: Buyer, goods: number, offer: Offer | undefined): boolean =>
  offer !== undefined && giftSales.isSoldOut(buyer, goods, offer);

/** Counts a paid offer and returns its content; undefined for plain goods. */
export const bringOffer = (player: Player, goods: number, offer: Offer | undefined) =>
  offer && giftSales.bring(player, goods, offer);
