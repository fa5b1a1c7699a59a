import type { Triple } from '#config/column/columns';
import { exchange } from '#rules/activities/exchange';
import { demand, ErrorCode } from '../../ErrorCode';
import type { Extra } from '../dev/commands';
import { times } from '../entities';
import { hasPicture } from '../player/looks';
import type { Act } from './Act';
import type { Outcome } from './activity';

interface Trade {
  readonly id: number;
  readonly title: string;
  readonly gives: readonly Triple[];
  /** Free offers cost 0 of something. */
  readonly costs: readonly Triple[];
  /** Maximum number per run. */
  readonly most: number;
}

/** Numbers the offers, from `first` on. */
export const numbered = (all: readonly Omit<Trade, 'id'>[], first = 1): Trade[] =>
  all.map((trade, place) => ({ ...trade, id: first + place }));

export const tradeRow = ({ id, gives, costs, most, title }: Trade) =>
  [id, gives, costs, most, title] as never;

/** Number of trades made. Offers of a picture that the player already has, from any source, count as used up. */
const tradesMade = (act: Act, { id, gives, most }: Trade): number =>
  gives.some((gift) => hasPicture(act.player, gift)) ? most : act.taken(id);

/** The player's data for the client. */
export const traded = (act: Act, all: readonly Trade[]) => ({
  targeted: all.flatMap((offer) => {
    const times = tradesMade(act, offer);
    return times ? [{ code: offer.id, times }] : [];
  }),
});

/** Trades for an offer, once or several times. Refused beyond the offer's limit. */
export function trade(act: Act, args: Extra, all: readonly Trade[]): Outcome | undefined {
  const [id, num] = [args.num('id'), args.num('num', 1)];
  const offer = all.find((each) => each.id === id);
  // The offer may have ended while the player was choosing how many to trade.
  demand(offer, ErrorCode.NotOpen);
  if (tradesMade(act, offer) + num > offer.most) return undefined;
  const costs = offer.costs.filter(([, , price]) => price > 0);
  return { id, times: num, costs: times(costs, num), gives: times(offer.gives, num) };
}

/** A shop that takes things or currencies: `activity({ code, shows, runs, ...trades([{ … }]) })` */
export function trades(list: readonly Omit<Trade, 'id'>[]) {
  const all = numbered(list);
  return {
    rule: exchange,
    config: all.map(tradeRow),
    tell: (act: Act) => traded(act, all),
    operate: (act: Act, args: Extra) => trade(act, args, all),
  };
}
