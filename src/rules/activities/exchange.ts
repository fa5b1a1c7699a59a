import type { Triple } from '#config/column/columns';
import { activityRule, type Due } from './activityRule';
import { timesOf } from './giftLists';
import { any, columns, gifts, list, type Read, type Reader, record, text, whole } from './reading';

/** Nothing and an empty list mean different things. */
const maybeGifts: Reader<readonly Triple[] | undefined> = (value) =>
  value === undefined || value === null ? undefined : gifts(value);

export const offers = list(
  columns(
    { code: whole },
    { gifts },
    { price: gifts } /* 0 of the first thing makes the offer free */,
    { most: whole } /* how often */,
    { title: text },
    { shownGifts: maybeGifts } /* in place of what it brings */,
    { shownMost: whole } /* in place of its own limit */,
  ),
);
export type Offers = Read<typeof offers>;
export type Offer = Offers[number];

/** The activity whose offers change every few days. */
export const PERIODIC_EXCHANGE = 89;

const traded = record({ targeted: list(record({ code: whole, times: whole })) });
type Traded = Read<typeof traded>;

export const isFree = ({ price: [[, , num] = [0, 0, 0]] }: Offer): boolean => num === 0;

const freeOnes = (all: Offers, { targeted }: Traded): Due[] =>
  all
    .filter((offer) => isFree(offer) && timesOf(targeted, offer.code) < offer.most)
    .map(({ code, gifts }) => [code, gifts]);

/** A shop that takes things or currencies. What is free there waits for the player. */
export const exchange = activityRule(offers, traded, freeOnes);

/** The same with a tab for each kind of price. */
export const tabbedExchange = activityRule(
  /** A tab's first member is its offers, the last one its name. */
  list((value) => {
    const members = list(any)(value);
    return { offers: offers(members[0]), name: text(members.at(-1)) };
  }),
  traded,
  (tabs, data) =>
    freeOnes(
      tabs.flatMap((tab) => tab.offers),
      data,
    ),
);

/** The same with other offers every few days. All of them have a price. */
export const periodicExchange = activityRule(
  columns({ days: whole }, { periods: list(columns({ period: whole } /* from 1 */, { offers })) }),
  traded,
);
