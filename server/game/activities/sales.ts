import { clock } from '#framework/runtime/Clock';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
import type { Amount } from '../entities';
import type { Player } from '../Player';
import { Act, beginKeeping } from './Act';
import { activities, sales } from './activity';
import { actOf, own } from './acts';
import { tellNews } from './news';

sales.mayBuy = (owner, code, gift) => {
  const sale = activities.get(code)?.sells?.[gift];
  const kept = own(owner).acts[code];
  // His last request was a moment ago.
  if (!sale || !kept || kept.end < owner.role.seenDt) return false;
  if (sale.most !== undefined && (kept.bought[gift]?.[0] ?? 0) >= sale.most) return false;
  return sale.mayBuy?.(new Act(owner as Player, code, owner.role.seenDt, kept)) ?? true;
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
  if (act.bought(gift) >= (sale.most ?? Number.POSITIVE_INFINITY)) return diamondsFor(sale.yuan);
  const { gives = [] } = sale;
  const amounts = typeof gives === 'function' ? gives(act) : gives;
  if (!running && !amounts.length && !sale.after) return diamondsFor(sale.yuan);
  act.buy(gift);
  sale.after?.(act);
  // The client has bought something: the goods come first.
  clock.after(1, () => tellNews(player, code, true));
  return amounts;
};
