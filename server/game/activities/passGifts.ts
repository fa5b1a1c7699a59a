import type { Triple } from '#config/column/columns';
import { diamonds, growing, Item, item, share, shareCode } from '#tables/game/codes';
import type { Step } from './passes';

/** Rewards of the steps of a pass, repeated: free ones for all players, better ones for those who have paid. */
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
/** Number of steps until the rewards repeat. The last step has the big reward. */
const BIG_STEP_INTERVAL = paid.length;

/** A step for each of the given levels, stages or floors. `special` is part of the big rewards. */
export const passSteps = (places: readonly number[], special?: Triple): Step[] =>
  places.map((at, i) => {
    const isBig = i % BIG_STEP_INTERVAL === BIG_STEP_INTERVAL - 1;
    const gifts = paid[i % BIG_STEP_INTERVAL];
    return {
      at,
      free: [free[i % free.length]],
      paid: isBig && special ? [gifts[0], special] : gifts,
      isBig,
    };
  });

/** Usual prices in the shops, in diamonds. */
const prices: Readonly<Record<number, number>> = {
  [Item.SummonTicket]: 150,
  [Item.Torch]: 30,
  [Item.GearStone]: 5,
  [Item.ChoiceBox]: 100,
  [Item.ArenaTicket]: 50,
  [Item.RedShard]: 54,
  // Prices of a hundredth of what a stage gives. Gold is cheaper than the others.
  ...Object.fromEntries(growing.map((_, place) => [shareCode(place), 0.4])),
  [share(1)[1]]: 0.1,
};
const DIAMONDS_PER_YUAN = 20;

const priceOf = ([type, code, num]: Triple) => num * (type === diamonds(1)[0] ? 1 : (prices[code] ?? 0));

/** Usual price of all paid rewards of a pass, in yuan. */
export const worthOf = (steps: readonly Step[]): number =>
  Math.floor(
    steps.flatMap(({ paid }) => paid).reduce((sum, gift) => sum + priceOf(gift), 0) / DIAMONDS_PER_YUAN,
  );
