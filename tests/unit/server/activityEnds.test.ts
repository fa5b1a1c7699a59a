import { expect, it } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { goodsOf } from '#server/game/activities/activity';
import { turnedOn } from '#server/game/activities/turnedOn';
import { countDeed } from '#server/game/deeds';
import { deliverGoods } from '#server/game/recharge/deliver';
import { goodsFor } from '#server/game/recharge/shelf';
import { lettersOf } from '#server/game/world/index';
import { Item, item } from '#tables/game/codes';
import { Participant } from './Participant';

const DAY = 86_400_000;
/** What is turned on by name runs for four weeks, the first day being a Monday. */
const RUN = 28;

/** How many of a thing the letter brings that comes when the activity is over. It names each thing once. */
async function mailed(guest: Participant, code: number, [type, thing]: readonly number[]): Promise<number> {
  await clock.advance(RUN * DAY);
  await guest.stateOf(code);
  const kind = MailType.EMailTypeActivityExpiredItemReturn;
  const letters = lettersOf(guest.player, guest.player.id).filter((letter) => letter.kind === kind);
  expect(letters).toHaveLength(1);
  const [{ amounts = [] }] = letters;
  expect(new Set(amounts.map(([a, b]) => `${a} ${b}`)).size).toBe(amounts.length);
  return amounts.find(([a, b]) => a === type && b === thing)?.[2] ?? 0;
}

const pay = (guest: Participant, code: number) => {
  const goods = goodsFor(guest.player).find(({ id }) => id === goodsOf(code, 1));
  if (goods) deliverGoods(guest.player, goods, { activity: code, code: '1' });
};

it('goes on for whoever has paid when it has left the calendar', async () => {
  const code = ActivityType.WeekCard;
  const guest = await Participant.of([code], Date.UTC(2026, 0, 5, 4));
  await guest.stateOf(code);
  pay(guest, code);
  turnedOn.clear();
  expect(await guest.stateOf(code)).toMatchObject({ isBuy: true });
});

it.each([
  // 5 + 0 + 5 for the first sum, on whatever day it was paid.
  [
    'a sum that was reached on the last day',
    ActivityType.FirstRecharge,
    item(Item.SummonTicket, 10),
    RUN - 1,
  ],
  // All of the card's days, also those that the run no longer has.
  ['a card', ActivityType.WeekCard, item(Item.SummonTicket, 6), 0],
  // Five rounds with 1 and 3 tickets each.
  ['a bounty with all its rounds', ActivityType.ConsumerReward, item(Item.SummonTicket, 5 * 4), 0],
  // 1, 2, 3 and 4 rounds of a festival's errands.
  ['later rounds of tasks', ActivityType.DailyCommonTask, item(Item.SummonTicket, 4), 0],
  // Behind the boxes, which are behind the pieces.
  ["the jigsaw's big box", ActivityType.SdBlessing, item(Item.RedShard, 20), 0],
])('%s comes by mail, whole', async (_, code, thing, day) => {
  const guest = await Participant.of([code], Date.UTC(2026, 0, 5, 4));
  await clock.advance(day * DAY);
  await guest.stateOf(code);
  if (code === ActivityType.ConsumerReward) await guest.operate(code, { id: 2 });
  if (code === ActivityType.WeekCard) pay(guest, code);
  countDeed(guest.player, TaskDeed.RechargeMoney, 6);
  for (const deed of [
    TaskDeed.HighGashaponTimes,
    TaskDeed.ShopBuyTimes,
    TaskDeed.CrystalTowerOpenTowerBox,
    TaskDeed.ArenaChallengeTimes,
  ])
    countDeed(guest.player, deed, 200);
  await guest.stateOf(code);
  expect(await mailed(guest, code, thing)).toBe(thing[2]);
});
