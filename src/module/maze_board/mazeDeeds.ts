/** What the player does in the maze, by the numbers under which the server knows it. */
export enum ActView348DoEvent {
  walk = 1,
  next = 2,
  shopBuy = 3,
  buyLife = 4,
  choose = 6,
}

/** How texts name a price that is left in part: in tenths, and by how many hundredths it is lower. */
export const tenths = (factor: number): [left: number, off: number] => [factor / 100, 100 - factor / 10];
