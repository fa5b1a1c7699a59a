import { activityRule, type Due } from './activityRule';
import { any, columns, flag, gifts, list, record, whole } from './reading';

/** The activity that sells a card with more tries at the dreams (daily dungeons). */
export const DREAM_CARD = 2009;
/** The claim number of a card's daily gift. */
export const DAILY_GIFT = 1;

/** A card that lasts for some days, with a gift on each of them. */
export const timedCard = activityRule(
  columns(
    { goods: whole },
    { days: whole },
    { atOnce: gifts },
    { daily: gifts },
    { room: whole } /* extra seconds of idle earnings */,
    { coins: whole } /* extra coins in thousandths */,
    { dreams: whole } /* extra tries a day */,
  ),
  /** `buyDt` is 0 if the card wasn't bought or has run out, `giftDt` until today's gift is claimed. */
  record({ buyDt: whole, giftDt: whole }),
  ({ daily }, { buyDt, giftDt }): Due[] => (buyDt && !giftDt ? [[DAILY_GIFT, daily]] : []),
);

/** A card that lasts for good. One of them is free, so all players have it. */
export const lifetimeCard = activityRule(
  columns(
    { goods: whole },
    { atOnce: gifts },
    { room: whole } /* extra seconds of idle earnings */,
    { coins: whole } /* extra coins in thousandths */,
    { daily: gifts },
  ),
  record({ isBuy: flag, isGift: flag, buyDt: whole }),
  ({ daily }, { isBuy, isGift }): Due[] => (isBuy && !isGift ? [[DAILY_GIFT, daily]] : []),
);

/** A card for one run of an activity: a gift for each day until now, also for players who buy it late. */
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
