import type { Triple } from '#config/column/columns';
import { activityRule, type Due } from './activityRule';
import { timesOf } from './giftLists';
import { any, gifts, list, type Read, type Reader, record, row, text, whole } from './reading';

/** Nothing and an empty list mean different things. */
const maybeGifts: Reader<readonly Triple[] | undefined> = (value) =>
  value === undefined || value === null ? undefined : gifts(value);

export const offers = list(
  row(
    whole /* offer */,
    gifts,
    gifts /* costs; the first is the price, and 0 of it makes the offer free */,
    whole /* how often */,
    text /* title */,
    maybeGifts /* shown in place of what it brings */,
    whole /* the limit that is shown in place of its own */,
  ),
);
export type Offers = Read<typeof offers>;
export type Offer = Offers[number];

/** The activity whose offers change every few days. */
export const PERIODIC_EXCHANGE = 89;

const traded = record({ targeted: list(record({ code: whole, times: whole })) });
type Traded = Read<typeof traded>;

export const isFree = ([, , [price]]: Offer): boolean => (price?.[2] ?? 0) === 0;

const freeOnes = (all: Offers, { targeted }: Traded): Due[] =>
  all
    .filter((offer) => isFree(offer) && timesOf(targeted, offer[0]) < offer[3])
    .map(([id, gift]) => [id, gift]);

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
  row(whole /* days */, list(row(whole /* period, from 1 */, offers))),
  traded,
);
