import { expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { activities, goodsOf } from '#server/game/activities/activity';
import { joinRun } from '#server/game/activities/acts';
import { turnedOn } from '#server/game/activities/turnedOn';
import { adventureOf } from '#server/game/adventure/state';
import { times } from '#server/game/entities';
import { loginInfo } from '#server/game/player/loginInfo';
import { deliverGoods } from '#server/game/recharge/deliver';
import { goodsFor } from '#server/game/recharge/shelf';
import { countDeed } from '#server/game/tasks/deeds';
import { lettersOf } from '#server/game/world/index';
import tasks from '#server/modules/Task';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { giveTeam } from './giveTeam';
import { Participant } from './Participant';
import { startTestWorld, TestPlayer } from './testWorld';

const DAY = 86_400_000;
/** Length of an activity that was turned on by name. */
const RUN_DAYS = 28;

/** Lets the activity end; returns the amount of an item in its letter, which lists each item once. */
async function mailed(
  participant: Participant,
  code: number,
  [type, thing]: readonly number[],
): Promise<number> {
  await clock.advance(RUN_DAYS * DAY);
  await participant.stateOf(code);
  const kind = MailType.EMailTypeActivityExpiredItemReturn;
  const title = activities.get(code)?.shows.title ?? '';
  const letters = lettersOf(participant.player, participant.player.id).filter(
    (letter) => letter.kind === kind && letter.gaps.includes(title),
  );
  expect(letters).toHaveLength(1);
  const [{ amounts = [] }] = letters;
  expect(new Set(amounts.map(([a, b]) => `${a} ${b}`)).size).toBe(amounts.length);
  return amounts.find(([a, b]) => a === type && b === thing)?.[2] ?? 0;
}

const pay = (participant: Participant, code: number, dt?: number) => {
  const goods = goodsFor(participant.player).find(({ id }) => id === goodsOf(code, 1));
  if (goods) deliverGoods(participant.player, goods, { activity: code, dt });
};

it('a paid card goes on when its activity has left the calendar', async () => {
  const code = ActivityType.WeekCard;
  const participant = await Participant.of([code], Date.UTC(2026, 0, 5, 4));
  await participant.stateOf(code);
  pay(participant, code);
  turnedOn.clear();
  expect(await participant.stateOf(code)).toMatchObject({ isBuy: true });
});

it.each([
  // The first total brings 5 + 0 + 5 tickets, whatever the day of payment.
  [
    'a sum that was reached on the last day',
    ActivityType.FirstRecharge,
    item(Item.SummonTicket, 10),
    RUN_DAYS - 1,
  ],
  // All days of the card, also those after the end of the activity.
  ['a card', ActivityType.WeekCard, item(Item.SummonTicket, 6), 0],
  // Five rounds with 1 and 3 tickets each.
  ['a bounty with all its rounds', ActivityType.ConsumerReward, item(Item.SummonTicket, 5 * 4), 0],
  // Four rounds with a ticket each.
  ['later rounds of tasks', ActivityType.DailyCommonTask, item(Item.SummonTicket, 4), 0],
  // It opens after all boxes, and they after the pieces.
  ["the jigsaw's big box", ActivityType.SdBlessing, item(Item.RedShard, 20), 0],
])('%s comes by mail in full', async (_, code, thing, day) => {
  const participant = await Participant.of([code], Date.UTC(2026, 0, 5, 4));
  await clock.advance(day * DAY);
  await participant.stateOf(code);
  if (code === ActivityType.ConsumerReward) await participant.operate(code, { id: 2 });
  if (code === ActivityType.WeekCard) pay(participant, code);
  countDeed(participant.player, TaskDeed.RechargeMoney, 6);
  for (const deed of [
    TaskDeed.HighGashaponTimes,
    TaskDeed.ShopBuyTimes,
    TaskDeed.CrystalTowerOpenTowerBox,
    TaskDeed.ArenaChallengeTimes,
  ])
    countDeed(participant.player, deed, 200);
  await participant.stateOf(code);
  expect(await mailed(participant, code, thing)).toBe(thing[2]);
});

it('a pass that was ordered on its last day and paid after it brings the rewards that it unlocks', async () => {
  const code = ActivityType.ExperienceWarOrder;
  const participant = await Participant.of([code], Date.UTC(2026, 0, 11, 4));
  const { player } = participant;
  const tickets = () => participant.count(item(Item.SummonTicket, 1));
  await participant.stateOf(code);
  countDeed(player, TaskDeed.FinishBranchTask, 7);
  const ordered = player.world.now;
  turnedOn.clear();
  await clock.advance(DAY / 2);
  const before = tickets();
  pay(participant, code, ordered);
  // Level 3, and the five levels that come with the purchase: four premium tickets and a free one.
  expect(tickets()).toBe(before + 5);
  pay(participant, code, ordered);
  expect(tickets(), 'each reward once').toBe(before + 5);
});

it('a pass that was ordered in one season and paid in the next one brings the rewards of the first', async () => {
  const code = ActivityType.TrialBossOrder;
  const participant = await Participant.of([], Date.UTC(2026, 0, 5, 4));
  const { player } = participant;
  const endOf = () => joinRun(player, code)?.end ?? 0;
  while (!endOf()) await clock.advance(DAY);
  const end = endOf();
  await clock.advance(1000 * (end - 60) - clock.now());
  await participant.stateOf(code);
  countDeed(player, TaskDeed.TrialBossTimes, 10);
  const tickets = () => participant.count(item(Item.SummonTicket, 1));
  const had = tickets();
  const ordered = player.world.now;
  await clock.advance(120_000);
  expect(endOf()).toBeGreaterThan(end);
  pay(participant, code, ordered);
  expect(tickets()).toBeGreaterThan(had);
  expect((await participant.stateOf(code)).isPurchase).toBe(false);
});

it.each([
  ['weekly', ActivityType.MonthCard1009, 7, [diamonds(20), share(100, Item.Honey)]],
  ['lifetime', ActivityType.WholeLifeCard, 11, [diamonds(50), item(Item.SummonTicket, 1)]],
])('the gifts of a %s card for days that a player has missed come by mail', async (_, code, days, daily) => {
  const participant = await Participant.of([], Date.UTC(2026, 0, 5, 4));
  const { player } = participant;
  const letters = () => lettersOf(player, player.id).map(({ amounts }) => amounts);
  pay(participant, code);
  await participant.claim(code);
  await clock.advance(DAY);
  await participant.stateOf(code);
  expect(letters(), 'the first gift was claimed').not.toContainEqual(daily);
  await clock.advance(10 * DAY);
  // A new card pays only for its own days.
  if (code === ActivityType.MonthCard1009) pay(participant, code);
  await participant.stateOf(code);
  expect(letters()).toContainEqual(times(daily, days - 1));
  expect(letters(), 'gifts from before the new card').not.toContainEqual(daily);
});

it('a run counts what a player does before the client has asked for it, as in the first second after midnight', async () => {
  const code = ActivityType.FlashCapsuleHigh;
  const participant = await Participant.of([code]);
  const { player } = participant;
  await participant.stateOf(code);
  const { end = 0 } = joinRun(player, code) ?? {};
  await clock.advance(1000 * (end + 1) - clock.now());
  await participant.ask(tasks, 'GetDailyTask');
  countDeed(player, TaskDeed.HighGashaponTimes, 10);
  expect((await participant.stateOf(code)).tasks[0]).toMatchObject({ key: 10 });
});

it('the pass for stages keeps the gift of a stage whose boss has sent the team back', async () => {
  const code = ActivityType.HangUpSystemWarOrder;
  const participant = await Participant.of([code]);
  Object.assign(adventureOf(participant.player), { section: 59, record: 59 });
  expect(await participant.stateOf(code)).toMatchObject({ section: 60 });
});

it('the pass for stages also rewards those that the team has passed on its last night, while the player was away', async () => {
  const { world, join } = await startTestWorld();
  const before = await join('anna');
  const { player } = before;
  giveTeam(player, 200);
  await clock.advance(30 * DAY);
  Object.assign(adventureOf(player), { section: 59, record: 58, foughtDt: world.now });
  expect(joinRun(player, ActivityType.HangUpSystemWarOrder)?.day).toBe(28);
  before.leave();
  await clock.advance(DAY);
  const { player: returned } = new TestPlayer(world, 'anna', player.server ?? 0);
  loginInfo(returned);
  expect(adventureOf(returned).record).toBeGreaterThan(60);
  const gifts = lettersOf(returned, returned.id)
    .filter(({ kind }) => kind === MailType.EMailTypeActivityExpiredItemReturn)
    .flatMap(({ amounts }) => amounts.map(([, thing]) => thing));
  expect(gifts, 'the gift for stage 60').toContain(Item.SummonTicket);
});
