import { readJson } from '#runtime/readJson';
import type { Amount } from '../entities';
import type { Owner } from '../heroRules';
import type { Player } from '../Player';
import type { Realm } from '../people/Person';
import { isPriceOnly } from './shelf';

/** What goods are bought for: an offer of an activity. */
export interface Offer {
  readonly activity: number;
  /** Which of its offers. Some screens leave it out where the goods tell. */
  readonly code: string;
  /** When it was ordered, in server seconds; nothing: just now. */
  readonly dt?: number;
}

/** Whoever pays: he needn't be in the game just now. */
export type Buyer = Owner & Realm;

export interface Offers {
  /** Whether he may buy this now, for these goods. What the client says of it is checked here. */
  isOpen(buyer: Buyer, goods: number, code: string): boolean;
  /** He has had it as often as he may, though another order was open: nobody takes his money. */
  isSoldOut?(buyer: Buyer, goods: number, code: string, orderDt?: number): boolean;
  /** It is paid for, even if it has closed since. Notes that, and answers what it brings. */
  bring(player: Player, goods: number, code: string, orderDt?: number): readonly Amount[];
}

const all = new Map<number, Offers>();

/** Sells what an activity offers for money. The goods themselves, which only have a price there, come by `sell`. */
export function sellOffers(activity: number, offers: Offers): void {
  all.set(activity, offers);
}

const LONGEST = 100;

/** Reads which offer an order is for. Plain goods are for none. */
export function readOffer(extension: string, code = ''): Offer | undefined {
  const { activityType, code: other } = recordIn(extension);
  const activity = Number(activityType);
  return activity ? { activity, code: String(code || (other ?? '')).slice(0, LONGEST) } : undefined;
}

function recordIn(text: string): { activityType?: unknown; code?: unknown } {
  try {
    return readJson<object>(text.startsWith('%') ? decodeURIComponent(text) : text) ?? {};
  } catch {
    return {};
  }
}

export const isOfferOpen = (buyer: Buyer, goods: number, offer: Offer | undefined): boolean =>
  offer ? all.get(offer.activity)?.isOpen(buyer, goods, offer.code) === true : !isPriceOnly(goods);

export const isSoldOut = (buyer: Buyer, goods: number, offer: Offer | undefined): boolean =>
  offer !== undefined && all.get(offer.activity)?.isSoldOut?.(buyer, goods, offer.code, offer.dt) === true;

/** Nothing for plain goods, which bring what they hold. */
export const bringOffer = (player: Player, goods: number, offer: Offer | undefined) =>
  offer && all.get(offer.activity)?.bring(player, goods, offer.code, offer.dt);
