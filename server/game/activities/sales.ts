import { clock } from '#framework/runtime/Clock';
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

sales.bring = (player, code, gift) => {
  const sale = activities.get(code)?.sells?.[gift];
  const keeps = activities.get(code)?.keeps;
  const { now } = player.world;
  // Whoever has paid gets it, also when the money comes after the end.
  const act = actOf(player, code) ?? new Act(player, code, now, beginKeeping(now, now, keeps?.() ?? {}));
  if (!sale) return [];
  const { gives = [] } = sale;
  const amounts = typeof gives === 'function' ? gives(act) : gives;
  act.buy(gift);
  sale.after?.(act);
  // The client has bought something: the goods come first.
  clock.after(1, () => tellNews(player, code, true));
  return amounts;
};
