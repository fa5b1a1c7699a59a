import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import { beforeCounting } from '../recharge/deliver';
import { type Buyer, giftSales } from '../recharge/offers';
import { DIAMOND_RATE, rechargeOf } from '../recharge/shelf';
import { Act, newRunRecord } from './Act';
import { type Activity, activities, goodsOf, type Sale } from './activity';
import { activitiesOf, actsOf, isUnlocked, joinRun, takeReady } from './acts';
import { tellNews } from './news';

const UNLIMITED = Number.POSITIVE_INFINITY;

/** Number of the gift that goods stand for. */
const giftOf = (code: number, goods: number): number => goods - goodsOf(code, 0);

/** `coming`: number of pieces that are paid for and not delivered yet. */
function isSoldOut(act: Act, gift: number, sale: Sale, coming = 0): boolean {
  const { most = UNLIMITED, mostToday = UNLIMITED } = sale;
  const limit = typeof most === 'function' ? most(act) : most;
  return act.bought(gift) + coming >= limit || act.boughtToday(gift) + coming >= mostToday;
}

/** Number of pieces that the buyer has paid for while offline. */
const countComing = (buyer: Buyer, id: number): number =>
  Object.values(rechargeOf(buyer).orders).filter(({ goods, isPaid }) => isPaid && goods === id).length;

/** The buyer's part in the run of a moment: the current run, or the last one. The buyer may be offline. */
function actOf(buyer: Buyer, code: number, dt = buyer.world.now): Act | undefined {
  const { acts, left } = activitiesOf(buyer);
  const record = [acts[code], left[code]].find((run) => run && run.start <= dt && dt <= run.end);
  return record && new Act(buyer as Player, code, dt, record);
}

giftSales.isOpen = (buyer, goods, { activity: code }) => {
  const gift = giftOf(code, goods);
  const activity = activities.get(code);
  const sale = activity?.sells?.[gift];
  const act = actOf(buyer, code);
  if (!sale || !act || !isUnlocked(buyer, activity)) return false;
  return !isSoldOut(act, gift, sale, countComing(buyer, goods)) && (sale.mayBuy?.(act) ?? true);
};

giftSales.isSoldOut = (buyer, goods, { activity: code, dt = buyer.world.now }) => {
  const gift = giftOf(code, goods);
  const sale = activities.get(code)?.sells?.[gift];
  const act = actOf(buyer, code, dt) ?? actOf(buyer, code)?.at(dt);
  return !!sale && !!act && isSoldOut(act, gift, sale, countComing(buyer, goods));
};

/** Refund in diamonds for paid gifts that can't be delivered any more. */
const diamondsFor = (yuan: number): readonly Amount[] => [
  [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, yuan * DIAMOND_RATE],
];

/** What a pass or card unlocks that was ordered in the last run, and delivered after its end. */
function lateGifts(activity: Activity, last: Act, gift: number): readonly Amount[] {
  if (last.bought(gift)) return [];
  last.buy(gift);
  return takeReady(activity, last.at(last.end));
}

giftSales.bring = (player, goods, { activity: code, dt = player.world.now }) => {
  const gift = giftOf(code, goods);
  const activity = activities.get(code);
  const sale = activity?.sells?.[gift];
  if (!sale) return [];
  const { now } = player.world;
  const running = joinRun(player, code);
  const act = running ?? new Act(player, code, now, newRunRecord(now, now, activity.keeps?.() ?? {}));
  const { gives = [] } = sale;
  const amounts = typeof gives === 'function' ? gives(act) : gives;
  // A pass brings nothing by itself, but unlocks gifts of its run.
  const isPass = !amounts.length && !sale.after;
  // The next run may have begun since the order. Its own limits aren't used up then.
  const last = dt < act.start ? actOf(player, code, dt) : undefined;
  if (last && isPass) {
    const late = lateGifts(activity, last, gift);
    if (late.length) return late;
  }
  const ordered = (amounts.length && last) || act.at(dt);
  // Two orders for the last piece may both have been paid.
  if ((isPass && !running) || isSoldOut(ordered, gift, sale)) return diamondsFor(sale.yuan);
  ordered.buy(gift);
  sale.after?.(act, dt);
  // Sent after the reply that brings the goods.
  clock.after(0.001, () => tellNews(player, code, true));
  return amounts;
};

// An event counts deeds from its first look at them. For a player who has just come, that would be after the delivery.
beforeCounting.push((player) => {
  for (const act of actsOf(player)) act.done(TaskDeed.RechargeMoney);
});
