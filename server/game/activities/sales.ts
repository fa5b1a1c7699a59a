import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { clock } from '#runtime/Clock';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import type { Buyer } from '../recharge/offers';
import { Act, beginKeeping } from './Act';
import { activities, type Sale, sales } from './activity';
import { actOf, isUnlocked, own } from './acts';
import { tellNews } from './news';

const ANY = Number.POSITIVE_INFINITY;

function isSoldOut(act: Act, gift: number, { most = ANY, mostToday = ANY }: Sale): boolean {
  const limit = typeof most === 'function' ? most(act) : most;
  return act.bought(gift) >= limit || act.boughtToday(gift) >= mostToday;
}

/** His part in the run that is on, whether he is in the game or not. */
function runningAct(buyer: Buyer, code: number): Act | undefined {
  const { now } = buyer.world;
  const kept = own(buyer).acts[code];
  return kept && now <= kept.end ? new Act(buyer as Player, code, now, kept) : undefined;
}

sales.mayBuy = (buyer, code, gift) => {
  const activity = activities.get(code);
  const sale = activity?.sells?.[gift];
  const act = runningAct(buyer, code);
  if (!sale || !act || !isUnlocked(buyer, activity)) return false;
  return !isSoldOut(act, gift, sale) && (sale.mayBuy?.(act) ?? true);
};

sales.isSoldOut = (buyer, code, gift) => {
  const sale = activities.get(code)?.sells?.[gift];
  const act = runningAct(buyer, code);
  return !!sale && !!act && isSoldOut(act, gift, sale);
};

const DIAMONDS_A_YUAN = 10;
/** In place of what can't be had any more: nobody pays for nothing. */
const diamondsFor = (yuan: number): readonly Amount[] => [
  [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, yuan * DIAMONDS_A_YUAN],
];

sales.bring = (player, code, gift) => {
  const activity = activities.get(code);
  const sale = activity?.sells?.[gift];
  if (!sale) return [];
  const { now } = player.world;
  const running = actOf(player, code);
  const act = running ?? new Act(player, code, now, beginKeeping(now, now, activity?.keeps?.() ?? {}));
  // While he was away two orders may have been paid.
  if (isSoldOut(act, gift, sale)) return diamondsFor(sale.yuan);
  const { gives = [] } = sale;
  const amounts = typeof gives === 'function' ? gives(act) : gives;
  if (!running && !amounts.length && !sale.after) return diamondsFor(sale.yuan);
  act.buy(gift);
  sale.after?.(act);
  // The client has bought something: the goods come first.
  clock.after(1, () => tellNews(player, code, true));
  return amounts;
};
