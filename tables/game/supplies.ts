import { Item } from './codes';

/** Items that any screen offers when the player lacks them, with their prices in diamonds. */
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

/** Ids of the goods that sell these items, by the code of the item. */
export const goodsOf = new Map<number, number>(supplies.map(([code], place) => [code, FIRST_SUPPLY + place]));
