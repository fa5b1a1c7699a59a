import { activityRule, type Due } from './activityRule';
import { any, flag, gifts, list, record, row, whole } from './reading';

/** The activity that sells more tries at the dreams. */
export const DREAM_CARD = 2009;
/** What a claim of a card's gift is counted as. */
export const DAILY_GIFT = 1;

/** A card for some days. Who has one gets a gift on each of them. */
export const timedCard = activityRule(
  row(
    whole /* goods */,
    whole /* days */,
    gifts /* at once */,
    gifts /* each day */,
    whole /* seconds more in the pot */,
    whole /* thousandths more coins */,
    whole /* tries at the dreams */,
  ),
  /** When it was bought; 0: never, or it has run out. What was claimed today isn't 0. */
  record({ buyDt: whole, giftDt: whole }),
  ([, , , daily], { buyDt, giftDt }): Due[] => (buyDt && !giftDt ? [[DAILY_GIFT, daily]] : []),
);

/** A card for good. The free one is everybody's. */
export const lifetimeCard = activityRule(
  row(
    whole /* goods */,
    gifts /* at once */,
    whole /* seconds more in the pot */,
    whole /* thousandths more coins */,
    gifts /* each day */,
  ),
  record({ isBuy: flag, isGift: flag, buyDt: whole }),
  ([, , , , daily], { isBuy, isGift }): Due[] => (isBuy && !isGift ? [[DAILY_GIFT, daily]] : []),
);

/** A card for the run of an activity: each day that has come brings a gift, also to those who buy it late. */
export const weekCard = activityRule(
  row(any, list(row(whole /* day, from 1 */, gifts)), whole /* goods */),
  record({ isBuy: flag, targeted: list(whole), today: whole }),
  ([, days], { isBuy, targeted, today }): Due[] =>
    isBuy
      ? days.filter(([day]) => day <= today && !targeted.includes(day)).map(([day, gift]) => [day, gift])
      : [],
);
