import type { Triple } from '#config/column/columns';
import { activityRule, type Due } from './activityRule';
import { timesOf } from './giftLists';
import { any, columns, gifts, list, type Read, type Reader, record, text, whole } from './reading';

/** Undefined and an empty list mean different things. */
const maybeGifts: Reader<readonly Triple[] | undefined> = (value) =>
  value === undefined || value === null ? undefined : gifts(value);

const offers = list(
  columns(
    { code: whole },
    { gifts },
    { price: gifts } /* 0 of the first thing makes the offer free */,
    { most: whole } /* maximum number of trades */,
    { title: text },
    { shownGifts: maybeGifts } /* shown instead of `gifts` */,
    { shownMost: whole } /* shown instead of `most` */,
  ),
);
export type Offers = Read<typeof offers>;
type Offer = Offers[number];

/** Code of the exchange whose offers change every few days. */
export const PERIODIC_EXCHANGE = 89;

const traded = record({ targeted: list(record({ code: whole, times: whole })) });
type Traded = Read<typeof traded>;

export const isFree = ({ price: [[, , num] = [0, 0, 0]] }: Offer): boolean => num === 0;

const freeOffers = (all: Offers, { targeted }: Traded): Due[] =>
  all
    .filter((offer) => isFree(offer) && timesOf(targeted, offer.code) < offer.most)
    .map(({ code, gifts }) => [code, gifts]);

/** A shop that takes things or currencies. Its free offers count as rewards to claim. */
export const exchange = activityRule(offers, traded, freeOffers);

/** An exchange with a tab for each kind of price. */
export const tabbedExchange = activityRule(
  /** The first member of a tab holds its offers, the last one its name. */
  list((value) => {
    const members = list(any)(value);
    return { offers: offers(members[0]), name: text(members.at(-1)) };
  }),
  traded,
  (tabs, data) =>
    freeOffers(
      tabs.flatMap((tab) => tab.offers),
      data,
    ),
);

/** An exchange with new offers every few days, all of which have a price. */
export const periodicExchange = activityRule(
  columns({ days: whole }, { periods: list(columns({ period: whole } /* from 1 */, { offers })) }),
  traded,
);
