import type { Triple } from '#config/column/columns';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ScreenAct } from '#module/activity/base/ScreenAct';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { lifetimeCard, timedCard } from '#rules/activities/cards';
import { i18n } from '#runtime/i18n';
import { cardDaysLeft } from './cardDays';

/** Cards that never end. All players have the second one. */
const LIFETIME_CARDS: readonly number[] = [ActivityType.WholeLifeCard, ActivityType.WholeLifeCard1092];

/** A card of any kind with the player's state. */
export interface Card {
  readonly code: number;
  readonly goods: number;
  /** Gains at the purchase. */
  readonly atOnce: readonly Triple[];
  /** The gift of each day. */
  readonly daily: readonly Triple[];
  /** Additional seconds for which the adventure's earnings add up while the player is away. */
  readonly room: number;
  /** Additional coins from the adventure, in thousandths. */
  readonly coins: number;
  /** Additional tries at the dreams per day. */
  readonly dreams: number;
  readonly isValid: boolean;
  /** Whether today's gift is claimed. */
  readonly isClaimed: boolean;
  /** Missing for cards that never end. */
  readonly daysLeft?: number;
}

/** Returns undefined until the records have arrived. */
export function cardOf(code: number): Card | undefined {
  if (LIFETIME_CARDS.includes(code)) {
    const part = ActivityModule.Ins.read(code, lifetimeCard);
    if (!part) return undefined;
    const { isBuy, isGift } = part.data;
    const isValid = isBuy || code === ActivityType.WholeLifeCard1092;
    return { ...part.config, code, dreams: 0, isValid, isClaimed: isGift };
  }
  const part = ActivityModule.Ins.read(code, timedCard);
  if (!part) return undefined;
  const { days, ...terms } = part.config;
  const { buyDt, giftDt } = part.data;
  const daysLeft = cardDaysLeft(days, buyDt);
  return { ...terms, code, isValid: daysLeft > 0, isClaimed: giftDt > 0, daysLeft };
}

/** Whether the card's gift can be claimed. */
export function isCardReady(code: number): boolean {
  const card = cardOf(code);
  return card?.isValid === true && !card.isClaimed;
}

/** Handles a tap on a card's button: claims the day's gift, or buys the card. */
export function tapCard(code: number, unknownGoodsMessage = '尚未获取信息，请稍后再试'): void {
  const card = cardOf(code);
  if (!card) return;
  const act = new ScreenAct();
  act.code = code;
  if (card.isValid && card.isClaimed) PopMgr.Ins.show(i18n('已领取'));
  else if (card.isValid) act.claim();
  else if (!act.buy(card.goods, code, card.atOnce, String(code))) PopMgr.Ins.show(i18n(unknownGoodsMessage));
}

const rounded = (value: number) => Number(value.toFixed(2));

/** Texts for a card's benefits while it is valid. They are empty for benefits that it doesn't have. */
export const benefits = ({ room, coins, dreams }: Card) => ({
  room: room > 0 ? i18n('挂机时间上限增加${0}小时', rounded(room / 3600)) : '',
  coins: coins > 0 ? i18n('挂机金币收益增加${0}%', rounded(coins / 10)) : '',
  dreams: dreams > 0 ? i18n('梦境挑战次数每日增加${0}次', dreams) : '',
});
