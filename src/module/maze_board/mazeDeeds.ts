/** Kinds of requests in the maze. */
export enum ActView348DoEvent {
  walk = 1,
  next = 2,
  shopBuy = 3,
  buyLife = 4,
  choose = 6,
}

/** A price factor in thousandths as texts name it: tenths that are left of the price, and percent off. */
export const discountTexts = (factor: number): [left: number, off: number] => [
  factor / 100,
  100 - factor / 10,
];
