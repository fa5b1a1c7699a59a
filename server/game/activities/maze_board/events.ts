import type { Triple } from '#config/column/columns';
import { Item, item } from '#tables/game/codes';

/** What happens on the cells of the maze, by its number in the tables. */
export enum Cell {
  Chest = 1,
  LargeChest = 2,
  /** Luck: chests count twice, some steps come back, and shops are cheaper. */
  Twice = 3,
  Again = 4,
  Cheaper = 5,
  Shop = 6,
  Surprise = 7,
  /** Questions with two answers. */
  Beehive = 11,
  Signpost = 12,
  Traveller = 13,
  /** The box at the end of a chapter: this and its number. */
  End = 100,
}

/** How often each lies on the way, in hundredths. */
export const chances: readonly (readonly [cells: readonly Cell[], share: number])[] = [
  [[Cell.Chest], 60],
  [[Cell.LargeChest], 10],
  [[Cell.Twice, Cell.Again, Cell.Cheaper], 12],
  [[Cell.Shop], 8],
  [[Cell.Beehive, Cell.Signpost, Cell.Traveller], 6],
  [[Cell.Surprise], 4],
];

export const CHAPTERS = 10;
export const layersOf = (chapter: number): number => 10 + 2 * chapter;

export const apples = (num: number): Triple => item(Item.Apple, num);

/** What luck is good for: so many chests, steps that come back, purchases. */
export const LUCK = { [Cell.Twice]: 3, [Cell.Again]: 2, [Cell.Cheaper]: 2 } as const;
/** Thousandths off a price. */
export const DISCOUNT = 200;

/** What a surprise holds, and how often in all. The last one never ends. */
export const surprises = [
  [item(Item.RedShard, 3), 2],
  [item(Item.SummonTicket, 1), 2],
  [item(Item.WishStar, 5), 99],
] as const;
