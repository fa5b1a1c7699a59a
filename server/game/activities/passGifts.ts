import type { Triple } from '#config/column/columns';
import { diamonds, gold, Item, item, share } from '#tables/game/codes';
import type { Step } from './passes';

/** What the steps of a pass bring, over and over: a little to all, more to those who have paid. */
const free = [
  diamonds(20),
  item(Item.Honey, 400),
  item(Item.SummonTicket, 1),
  gold(20000),
  item(Item.SummonerFeather, 1),
];
const paid = [
  [item(Item.SummonTicket, 1), item(Item.Honey, 600)],
  [diamonds(60), gold(30000)],
  [item(Item.SummonerFeather, 4), item(Item.Torch, 2)],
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
  [Item.SummonerFeather]: 80,
  [Item.Torch]: 30,
  [Item.GearStone]: 5,
  [Item.ChoiceBox]: 100,
  [Item.ArenaTicket]: 50,
  [Item.Honey]: 0.02,
  [share(1)[1]]: 0.1,
  [share(1, Item.Honey)[1]]: 0.4,
  [share(1, Item.SummonerFeather)[1]]: 0.1,
};
const [DIAMONDS_A_YUAN, GOLD_A_DIAMOND] = [20, 1000];

function priceOf([type, code, num]: Triple): number {
  if (type === diamonds(1)[0]) return code === diamonds(1)[1] ? num : num / GOLD_A_DIAMOND;
  return num * (prices[code] ?? 0);
}

/** What the side of a pass that is paid for would cost otherwise, in yuan. */
export const worthOf = (steps: readonly Step[]): number =>
  Math.floor(
    steps.flatMap(({ paid }) => paid).reduce((sum, gift) => sum + priceOf(gift), 0) / DIAMONDS_A_YUAN,
  );
