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
import { dice } from './dice';

/** Tries that come in a week, and in a festival. */
const [WEEK, FESTIVAL] = [210, 150];
const TICKET = 150;
const contests: readonly ActivityType[] = [ActivityType.ResourceRanking, ActivityType.ThanksgivingFeast];
/** In diamonds, as shops sell it. */
const prices = [
  [item(Item.SummonTicket, 1), TICKET],
  [item(Item.SpringBag, 1), TICKET],
  [item(Item.Torch, 1), 30],
  [item(Item.RedShard, 1), 54],
  [item(Item.WishStar, 1), 6],
  [diamonds(1), 1],
] as const;

/** A hundredth of what a stage gives of gold, and of anything else. */
const [GOLD_SHARE, OTHER_SHARE] = [0.1, 0.4];

/** Notes what comes in fixed amounts, and will soon be worth nothing. */
class StrictWallet extends Wallet {
  readonly fixed: string[] = [];

  override add(things: Iterable<Triple>): void {
    const all = [...things];
    this.fixed.push(...fixedIn(all));
    super.add(all);
  }
}

beforeAll(() => readGame(main, preload));

afterEach(() => turnedOn.clear());

it.each([
  [ActivityType.DiceBoard, WEEK],
  [RING_DICE, WEEK],
  [ActivityType.Turntable, WEEK],
  [ActivityType.ValentineSendFlowers, WEEK],
  [ActivityType.IWD_LightGrid, WEEK],
  [ActivityType.NewMagpie, WEEK],
  [ActivityType.ResourceRanking, WEEK],
  [ActivityType.ThanksgivingFeast, FESTIVAL],
  [ActivityType.NanGuaDeng, FESTIVAL],
  [ActivityType.LanternKnockCan, FESTIVAL],
  [ActivityType.FlopGame, FESTIVAL],
  [ActivityType.SnowmanMerge, FESTIVAL],
  [ActivityType.IWD_IntimacyGift, FESTIVAL],
  [ActivityType.MoonCakeEating, FESTIVAL],
])('the tries of board %i are worth about twenty tickets', (code, tries) => {
  // What a contest is fought with has a code of its own.
  const codes = contests.includes(code) ? [code, thingOfContest(code)] : [code];
  for (const each of codes) turnedOn.add(String(each));
  const wallet = new StrictWallet();
  const now = Date.UTC(2026, 0, 5) / 1000;
  const guest = new Guest(wallet, dice(7), now);
  guest.come(now, 140);
  for (const each of codes) guest.play(each, tries);
  const worth = prices.reduce((sum, [[type, thing], price]) => sum + wallet.held(type, thing) * price, 0);
  expect(worth / TICKET).toBeGreaterThan(9);
  expect(worth / TICKET).toBeLessThan(32);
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
        gifts.reduce((sum, gift) => sum + priceOf(gift), 0) + (points * TICKET) / BAG_POINTS,
    );
    const best = Math.max(...worths);
    const others = worths.filter((worth) => worth < best);
    const ratio = (best * others.length) / others.reduce((sum, worth) => sum + worth, 0);
    expect(ratio).toBeGreaterThan(3.5);
    expect(ratio).toBeLessThan(4.5);
  }
});
