import { clock } from '#framework/runtime/Clock';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import { Act, beginKeeping } from './Act';
import { activities, type Sale, sales } from './activity';
import { actOf, own } from './acts';
import { tellNews } from './news';

const isSoldOut = (act: Act, gift: number, { most, mostToday }: Sale): boolean =>
  act.bought(gift) >= (most ?? Number.POSITIVE_INFINITY) ||
  act.boughtToday(gift) >= (mostToday ?? Number.POSITIVE_INFINITY);

sales.mayBuy = (owner, code, gift) => {
  const sale = activities.get(code)?.sells?.[gift];
  const kept = own(owner).acts[code];
  // His last request was a moment ago.
  if (!sale || !kept || kept.end < owner.role.seenDt) return false;
  const act = new Act(owner as Player, code, owner.role.seenDt, kept);
  return !isSoldOut(act, gift, sale) && (sale.mayBuy?.(act) ?? true);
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
  // Two orders may have been open at once.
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
