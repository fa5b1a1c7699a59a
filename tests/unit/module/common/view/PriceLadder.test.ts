import { expect, it } from 'vitest';
import { PriceLadder } from '#module/common/view/PriceLadder';

/** A ladder with these prices, for a player who owns `hasNum` of the currency. */
const ladder = (prices: number[], hasNum: number) =>
  new PriceLadder(prices.map((num, i) => [i + 1, { costs: { entites: [{ num, hasNum }] } }]));

const NO_LIMIT = Number.MAX_SAFE_INTEGER;

it.each([
  { owned: 100, made: 0, limit: NO_LIMIT, most: 3 },
  { owned: 150, made: 0, limit: NO_LIMIT, most: 5 },
  { owned: 9, made: 0, limit: NO_LIMIT, most: 0 },
  { owned: 100, made: 5, limit: NO_LIMIT, most: 2 },
  { owned: 9999, made: 2, limit: 1, most: 1 },
  { owned: 9999, made: 0, limit: 2, most: 2 },
  { owned: 9999, made: 3, limit: 0, most: 0 },
  { owned: 9999, made: 9, limit: -2, most: 0 },
])('with $owned coins, $made bought and $limit left: $most more', ({ owned, made, limit, most }) => {
  expect(ladder([10, 20, 40], owned).affordable(made, limit)).toBe(most);
});

it('sums up what several purchases cost; the last price holds for all that follow', () => {
  const prices = ladder([10, 20, 40], 0);
  expect([prices.total(0, 1), prices.total(0, 5), prices.total(5, 2)]).toEqual([10, 150, 80]);
});

it('returns a finite number when the last price is 0', () => {
  expect(ladder([5, 0], 5).affordable(0, NO_LIMIT)).toBeLessThan(1000);
  expect(ladder([5, 0], 5).affordable(0, 4)).toBe(4);
});
