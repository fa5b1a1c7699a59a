import type { Triple } from '#config/column/columns';
import { Item, item } from '#tables/game/codes';

/** Events on the cells of the maze, with their ids in the tables. */
export enum Cell {
  Chest = 1,
  LargeChest = 2,
  /** Lucky events: double chests, refunded steps, cheaper shops. */
  DoubleChests = 3,
  RefundedSteps = 4,
  CheaperShops = 5,
  Shop = 6,
  Surprise = 7,
  /** Questions with two answers. */
  Beehive = 11,
  Signpost = 12,
  Traveller = 13,
  /** The chest at the end of a chapter: this plus the chapter's number. */
  End = 100,
}

/** Chances of the events, in percent. Events on one line share it. */
export const chances: readonly (readonly [cells: readonly Cell[], share: number])[] = [
  [[Cell.Chest], 60],
  [[Cell.LargeChest], 10],
  [[Cell.DoubleChests, Cell.RefundedSteps, Cell.CheaperShops], 12],
  [[Cell.Shop], 8],
  [[Cell.Beehive, Cell.Signpost, Cell.Traveller], 6],
  [[Cell.Surprise], 4],
];

export const CHAPTERS = 10;
/** Number of steps in a chapter. */
export const layersOf = (chapter: number): number => 10 + 2 * chapter;

export const apples = (num: number): Triple => item(Item.Apple, num);

/** Number of double chests, refunded steps and cheaper purchases that a lucky event brings. */
export const LUCKY_USES = {
  [Cell.DoubleChests]: 3,
  [Cell.RefundedSteps]: 2,
  [Cell.CheaperShops]: 2,
} as const;
/** Discount after a lucky event, in thousandths. */
export const SHOP_DISCOUNT = 200;

/** Surprises, and how often each comes at most. The last one is practically unlimited. */
export const surprises = [
  [item(Item.RedShard, 3), 2],
  [item(Item.SummonTicket, 1), 2],
  [item(Item.WishStar, 5), 99],
] as const;
