import type { Triple } from '#config/column/columns';
import { diamonds, growing, Item, item, share, shareCode } from '#tables/game/codes';
import type { Step } from './passes';

/** What the steps of a pass bring, over and over: a little to all, more to those who have paid. */
const free = [
  diamonds(20),
  share(100, Item.Honey),
  item(Item.SummonTicket, 1),
  share(200),
  share(100, Item.SummonerFeather),
];
const paid = [
  [item(Item.SummonTicket, 1), share(200, Item.Honey)],
  [diamonds(60), share(400)],
  [share(200, Item.SummonerFeather), item(Item.Torch, 2)],
  [item(Item.SummonTicket, 2), item(Item.GearStone, 20)],
  [diamonds(120), item(Item.ChoiceBox, 1)],
];
/** The last of each round is the big one. */
const ROUND = paid.length;

/** One for each place, such as levels, stages or floors. `special` stands in the big ones' place. */
export const passSteps = (places: readonly number[], special?: Triple): Step[] =>
  places.map((at, i) => {
    const isBig = i % ROUND === ROUND - 1;
    const gifts = paid[i % ROUND];
    return {
      at,
      free: [free[i % free.length]],
      paid: isBig && special ? [gifts[0], special] : gifts,
      isBig,
    };
  });

/** What things cost in the shops, in diamonds. */
const prices: Readonly<Record<number, number>> = {
  [Item.SummonTicket]: 150,
  [Item.Torch]: 30,
  [Item.GearStone]: 5,
  [Item.ChoiceBox]: 100,
  [Item.ArenaTicket]: 50,
  [Item.RedShard]: 54,
  // For a hundredth of what a stage gives: gold is the cheapest.
  ...Object.fromEntries(growing.map((_, place) => [shareCode(place), 0.4])),
  [share(1)[1]]: 0.1,
};
const DIAMONDS_A_YUAN = 20;

const priceOf = ([type, code, num]: Triple) => num * (type === diamonds(1)[0] ? 1 : (prices[code] ?? 0));

/** What the side of a pass that is paid for would cost otherwise, in yuan. */
export const worthOf = (steps: readonly Step[]): number =>
  Math.floor(
    steps.flatMap(({ paid }) => paid).reduce((sum, gift) => sum + priceOf(gift), 0) / DIAMONDS_A_YUAN,
  );
