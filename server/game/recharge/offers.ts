import { readJson } from '#runtime/readJson';
import type { Amount } from '../entities';
import type { Owner } from '../heroRules';
import type { Player } from '../Player';
import type { Realm } from '../people/Person';
import { isPriceOnly } from './shelf';

/** An activity's offer that goods are bought for. */
export interface Offer {
  readonly activity: number;
  /** Which of the activity's offers. Empty where the goods identify it. */
  readonly code: string;
  /** When it was ordered, in server time, but at most a day before the payment; undefined for now. */
  readonly dt?: number;
}

/** The player who pays, online or not. */
export type Buyer = Owner & Realm;

export interface Offers {
  /** Whether the buyer can order this offer now. `goods` and `code` come from the client and must be checked. */
  isOpen(buyer: Buyer, goods: number, code: string): boolean;
  /** Whether the purchase limit was reached after the order. The payment is then refused. */
  isSoldOut?(buyer: Buyer, goods: number, code: string, orderDt?: number): boolean;
  /** Counts a paid offer, even if it has closed since, and returns its content. */
  bring(player: Player, goods: number, code: string, orderDt?: number): readonly Amount[];
}

const offersByActivity = new Map<number, Offers>();

/** Registers an activity's offers for money. Their prices are those of goods added with `sell`. */
export function sellOffers(activity: number, offers: Offers): void {
  offersByActivity.set(activity, offers);
}

const MAX_CODE_LENGTH = 100;

/** Reads the offer of an order; undefined for plain goods. */
export function readOffer(extension: string, code = ''): Offer | undefined {
  const { activityType, code: other } = recordIn(extension);
  const activity = Number(activityType);
  return activity ? { activity, code: String(code || (other ?? '')).slice(0, MAX_CODE_LENGTH) } : undefined;
}

function recordIn(text: string): { activityType?: unknown; code?: unknown } {
  try {
    return readJson<object>(text.startsWith('%') ? decodeURIComponent(text) : text) ?? {};
  } catch {
    return {};
  }
}

export const isOfferOpen = (buyer: Buyer, goods: number, offer: Offer | undefined): boolean =>
  offer
    ? offersByActivity.get(offer.activity)?.isOpen(buyer, goods, offer.code) === true
    : !isPriceOnly(goods);

export const isSoldOut = (buyer: Buyer, goods: number, offer: Offer | undefined): boolean =>
  offer !== undefined &&
  offersByActivity.get(offer.activity)?.isSoldOut?.(buyer, goods, offer.code, offer.dt) === true;

/** Counts a paid offer and returns its content; undefined for plain goods. */
export const bringOffer = (player: Player, goods: number, offer: Offer | undefined) =>
  offer && offersByActivity.get(offer.activity)?.bring(player, goods, offer.code, offer.dt);
