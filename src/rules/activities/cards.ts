import { activityRule, type Due } from './activityRule';
import { any, columns, flag, gifts, list, record, whole } from './reading';

/** The activity that sells more tries at the dreams. */
export const DREAM_CARD = 2009;
/** What a claim of a card's gift is counted as. */
export const DAILY_GIFT = 1;

/** A card for some days. Who has one gets a gift on each of them. */
export const timedCard = activityRule(
  columns(
    { goods: whole },
    { days: whole },
    { atOnce: gifts },
    { daily: gifts },
    { room: whole } /* seconds more in the pot */,
    { coins: whole } /* thousandths more */,
    { dreams: whole } /* tries at them */,
  ),
  /** When it was bought; 0: never, or it has run out. What was claimed today isn't 0. */
  record({ buyDt: whole, giftDt: whole }),
  ({ daily }, { buyDt, giftDt }): Due[] => (buyDt && !giftDt ? [[DAILY_GIFT, daily]] : []),
);

/** A card for good. The free one is everybody's. */
export const lifetimeCard = activityRule(
  columns(
    { goods: whole },
    { atOnce: gifts },
    { room: whole } /* seconds more in the pot */,
    { coins: whole } /* thousandths more */,
    { daily: gifts },
  ),
  record({ isBuy: flag, isGift: flag, buyDt: whole }),
  ({ daily }, { isBuy, isGift }): Due[] => (isBuy && !isGift ? [[DAILY_GIFT, daily]] : []),
);

/** A card for the run of an activity: each day that has come brings a gift, also to those who buy it late. */
export const weekCard = activityRule(
  columns(any, { days: list(columns({ day: whole } /* from 1 */, { gifts })) }, { goods: whole }),
  record({ isBuy: flag, targeted: list(whole), today: whole }),
  ({ days }, { isBuy, targeted, today }): Due[] =>
    isBuy
      ? days
          .filter(({ day }) => day <= today && !targeted.includes(day))
          .map(({ day, gifts }) => [day, gifts])
      : [],
);
