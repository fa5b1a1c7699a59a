import type { Triple } from '#config/column/columns';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ScreenAct } from '#module/activity/base/ScreenAct';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { lifetimeCard, timedCard } from '#rules/activities/cards';
import { i18n } from '#runtime/i18n';
import { cardDaysLeft } from './cardDays';

/** Cards that never end. The second one is everybody's. */
const LIFETIME: readonly number[] = [ActivityType.WholeLifeCard, ActivityType.WholeLifeCard1092];

/** A card as its screens show it, whichever kind it is. */
export interface Card {
  readonly code: number;
  readonly goods: number;
  readonly atOnce: readonly Triple[];
  readonly daily: readonly Triple[];
  /** Seconds more in the pot, thousandths more coins, and tries at the dreams. */
  readonly room: number;
  readonly coins: number;
  readonly dreams: number;
  readonly isValid: boolean;
  /** The gift of this day was taken. */
  readonly isClaimed: boolean;
  /** Nothing: it never ends. */
  readonly daysLeft?: number;
}

/** Nothing while its records haven't come, as at the beginning of a day. */
export function cardOf(code: number): Card | undefined {
  if (LIFETIME.includes(code)) {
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

/** Its gift waits. */
export function isCardReady(code: number): boolean {
  const card = cardOf(code);
  return card?.isValid === true && !card.isClaimed;
}

/** A tap on its button: takes the day's gift, or buys the card. */
export function tapCard(code: number, unknownGoods = '尚未获取信息，请稍后再试'): void {
  const card = cardOf(code);
  if (!card) return;
  const act = new ScreenAct();
  act.code = code;
  if (card.isValid && card.isClaimed) PopMgr.Ins.show(i18n('已领取'));
  else if (card.isValid) act.claim();
  else if (!act.buy(card.goods, code, card.atOnce)) PopMgr.Ins.show(i18n(unknownGoods));
}

const short = (value: number) => Number(value.toFixed(2));

/** What a card does as long as it is valid, a line each; empty where it doesn't. */
export const benefits = ({ room, coins, dreams }: Card) => ({
  room: room > 0 ? i18n('挂机时间上限增加${0}小时', short(room / 3600)) : '',
  coins: coins > 0 ? i18n('挂机金币收益增加${0}%', short(coins / 10)) : '',
  dreams: dreams > 0 ? i18n('梦境挑战次数每日增加${0}次', dreams) : '',
});
