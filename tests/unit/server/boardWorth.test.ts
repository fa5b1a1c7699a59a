import { afterEach, beforeAll, expect, it } from 'vitest';
import type { Triple } from '#config/column/columns';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BAG_POINTS, cardDecks } from '#rules/activities/cardDecks';
import { thingOfContest } from '#rules/activities/contest';
import { RING_DICE } from '#rules/activities/diceBoard';
import { activities } from '#server/game/activities/activity';
import { turnedOn } from '#server/game/activities/turnedOn';
import { readGame } from '#tables/check';
import { Guest } from '#tables/check/Guest';
import { fixedIn } from '#tables/check/presents';
import { Wallet } from '#tables/check/Wallet';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { seededRandom } from './seededRandom';

/** Number of tries that a player gets in a week, and in a festival. */
const [WEEK_TRIES, FESTIVAL_TRIES] = [210, 150];
const TICKET_PRICE = 150;
const contests: readonly ActivityType[] = [ActivityType.ResourceRanking, ActivityType.ThanksgivingFeast];
/** Prices in diamonds, as in the shops. */
const prices = [
  [item(Item.SummonTicket, 1), TICKET_PRICE],
  [item(Item.SpringBag, 1), TICKET_PRICE],
  [item(Item.Torch, 1), 30],
  [item(Item.RedShard, 1), 54],
  [item(Item.WishStar, 1), 6],
  [diamonds(1), 1],
] as const;

/** Worth in diamonds of 1 % of a stage's gold, and of 1 % of its other rewards. */
const [GOLD_SHARE, OTHER_SHARE] = [0.1, 0.4];

/** Collects fixed amounts of rewards that grow with the stages: they would soon be worth nothing. */
class StrictWallet extends Wallet {
  readonly fixed: string[] = [];

  override add(things: Iterable<Triple>): void {
    const amounts = [...things];
    this.fixed.push(...fixedIn(amounts));
    super.add(amounts);
  }
}

beforeAll(() => readGame(main, preload));

afterEach(() => turnedOn.clear());

it.each([
  [ActivityType.DiceBoard, WEEK_TRIES],
  [RING_DICE, WEEK_TRIES],
  [ActivityType.Turntable, WEEK_TRIES],
  [ActivityType.ValentineSendFlowers, WEEK_TRIES],
  [ActivityType.IWD_LightGrid, WEEK_TRIES],
  [ActivityType.NewMagpie, WEEK_TRIES],
  [ActivityType.ResourceRanking, WEEK_TRIES],
  [ActivityType.ThanksgivingFeast, FESTIVAL_TRIES],
  [ActivityType.NanGuaDeng, FESTIVAL_TRIES],
  [ActivityType.LanternKnockCan, FESTIVAL_TRIES],
  [ActivityType.FlopGame, FESTIVAL_TRIES],
  [ActivityType.SnowmanMerge, FESTIVAL_TRIES],
  [ActivityType.IWD_IntimacyGift, FESTIVAL_TRIES],
  [ActivityType.MoonCakeEating, FESTIVAL_TRIES],
])('the tries of board %i are worth about twenty tickets', (code, tries) => {
  // The items for a contest come from an activity with its own code.
  const codes = contests.includes(code) ? [code, thingOfContest(code)] : [code];
  for (const each of codes) turnedOn.add(String(each));
  const wallet = new StrictWallet();
  const now = Date.UTC(2026, 0, 5) / 1000;
  const simulated = new Guest(wallet, seededRandom(7), now);
  simulated.come(now, 140);
  for (const each of codes) simulated.play(each, tries);
  const worth = prices.reduce((sum, [[type, thing], price]) => sum + wallet.held(type, thing) * price, 0);
  expect(worth / TICKET_PRICE).toBeGreaterThan(9);
  expect(worth / TICKET_PRICE).toBeLessThan(32);
  expect(wallet.fixed).toEqual([]);
});

it('the grand prize of the cards is worth about four of the others', () => {
  const priceOf = ([type, code, num]: Triple) => {
    const sold = prices.find(([thing]) => thing[0] === type && thing[1] === code);
    return num * (sold?.[1] ?? (code === share(1)[1] ? GOLD_SHARE : OTHER_SHARE));
  };
  for (const { cards } of cardDecks.config(activities.get(ActivityType.FlopGame)?.config)) {
    const worths = cards.map(
      ({ gifts, points }) =>
        gifts.reduce((sum, gift) => sum + priceOf(gift), 0) + (points * TICKET_PRICE) / BAG_POINTS,
    );
    const best = Math.max(...worths);
    const others = worths.filter((worth) => worth < best);
    const ratio = (best * others.length) / others.reduce((sum, worth) => sum + worth, 0);
    expect(ratio).toBeGreaterThan(3.5);
    expect(ratio).toBeLessThan(4.5);
  }
});
