import { Item } from './codes';

/** What the screens of other features sell when something is missing, and its price in diamonds. */
export const supplies = [
  [Item.SummonTicket, 150],
  [Item.Torch, 40],
  [Item.QuickBattleTicket, 50],
  [Item.ToyTicket, 120],
  [Item.WishStar, 8],
  [Item.TransformDust, 30],
  [Item.BaitWorm, 5],
  [Item.BaitShrimp, 20],
  [Item.Hourglass, 20],
] as const;
export const FIRST_SUPPLY = 9001;

/** The goods through which a missing item is bought, by its code. */
export const goodsOf = new Map<number, number>(supplies.map(([code], place) => [code, FIRST_SUPPLY + place]));
