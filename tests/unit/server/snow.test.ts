import { beforeEach, expect, test } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { MailType } from '#proxy/proto/MailProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { levelsOf, pairsOf, SnowDeed, snowField } from '#rules/activities/snowField';
import { clock } from '#runtime/Clock';
import { enter, guildsOf, leave, newMember } from '#server/game/guild/state';
import { lettersOf } from '#server/game/world/index';
import activity from '#server/modules/Activity';
import ranking from '#server/modules/Ranking';
import { diamonds, Item, item } from '#tables/game/codes';
import { Participant } from './Participant';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const names = ['SnowmanMerge', 'ResourceRanking', '25', 'MoonCakeEating', 'CutDownTrees'];
let bella: Participant;

beforeEach(async () => {
  // Midday in the servers' zone, a Tuesday.
  bella = await Participant.of(names, Date.UTC(2026, 0, 6, 4));
});

test.each([
  [[2, 3, 2, 2, 3], 5, [[0, 3], [1, 4]]], // biome-ignore format: a table
  [[5, 0, 5], 5, []],
  [[1, 1, 1, 1], 4, [[0, 3], [1, 2]]], // biome-ignore format: a table
  [[0, 0], 4, []],
])('snowmen of levels %j merge in pairs, except those of level %i: %j', (levels, wanted, pairs) => {
  expect(pairsOf(levels, wanted)).toEqual(pairs);
});

test('snowmen merge until a field has the level that it wants; the others move on to the next field', async () => {
  const code = ActivityType.SnowmanMerge;
  bella.receive(item(Item.Snowflake, 11));
  const tickets = bella.count(item(Item.SummonTicket, 1));
  const ask = (id: SnowDeed, info: unknown = '') => bella.operate(code, { id, num: 0, info });
  for (const places of [[1, 1], [17], [0], [], [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]]) {
    await expect(ask(SnowDeed.Plant, places), `${places}`).rejects.toThrow();
  }
  await ask(SnowDeed.Plant, [1, 2, 3, 4, 5, 6, 7, 8, 9]);
  await expect(ask(SnowDeed.Plant, [9]), 'taken').rejects.toThrow();
  await expect(ask(SnowDeed.Claim), 'not there yet').rejects.toThrow();
  await ask(SnowDeed.Merge, [2, 1]);
  for (const pair of [[2, 3], [10, 11], [3, 3], [3], [1, 2, 3]]) {
    await expect(ask(SnowDeed.Merge, pair), `${pair}`).rejects.toThrow();
  }
  await ask(SnowDeed.Claim);
  await expect(ask(SnowDeed.Claim), 'claimed').rejects.toThrow();
  const { landInfo, ...state } = await bella.stateOf(code);
  expect(state).toMatchObject({ score: 2, placeLevel: 2, targeted: [1] });
  expect(landInfo).toEqual([1, 2, 3, 4, 5, 6, 7].map((place) => [place, 1, 0]));
  expect([bella.count(item(Item.SummonTicket, 1)) - tickets, bella.count(item(Item.Snowflake, 1))]).toEqual([
    1, 2,
  ]);
});

/** What the letters of an activity's end have brought. */
const returnedThings = () =>
  lettersOf(bella.player, bella.player.id)
    .filter(({ kind }) => kind === MailType.EMailTypeActivityExpiredItemReturn)
    .flatMap(({ amounts }) => amounts);

test('the snow of a festival is enough for all fields. After the last one, nothing can be claimed, and further snow comes back', async () => {
  const code = ActivityType.SnowmanMerge;
  const ask = (id: SnowDeed, info: unknown = '') => bella.operate(code, { id, num: 0, info });
  bella.receive(item(Item.Snowflake, 150));
  const { activities } = await bella.ask(activity, 'GetActivityList');
  const { config } = [...activities].find((one) => one.code === code) ?? {};
  const { fields } = snowField.config(config);
  const look = async () => snowField.data(await bella.stateOf(code));
  for (let state = await look(); state.targeted.length < fields.length; ) {
    const { wanted, size } = fields[state.placeLevel - 1];
    const [rows, columns] = size;
    const levels = levelsOf(state, rows * columns);
    const pairs = pairsOf(levels, wanted).map(([keep, move]) => [keep + 1, move + 1]);
    if (levels.includes(wanted)) await ask(SnowDeed.Claim);
    else if (pairs.length) await ask(SnowDeed.MergeAll, pairs);
    else await ask(SnowDeed.Plant, [levels.indexOf(0) + 1]);
    state = await look();
  }
  expect([...(snowField.ready?.(snowField.config(config), await look()) ?? [])]).toEqual([]);
  await expect(ask(SnowDeed.Claim)).rejects.toThrow();
  const land = levelsOf(await look(), 30);
  const free = land.flatMap((level, place) => (level ? [] : [place + 1]));
  await ask(SnowDeed.Plant, free.slice(0, 3));
  await clock.advance(29 * DAY);
  await bella.stateOf(code);
  const snow = land.reduce((sum, level) => sum + (level && 2 ** (level - 1)), 3);
  expect(returnedThings()).toContainEqual(item(Item.Snowflake, snow));
});

test('the snow of a field that isn’t completed comes back when the festival ends, after a waiting prize', async () => {
  const code = ActivityType.SnowmanMerge;
  const ask = (id: SnowDeed, info: unknown) => bella.operate(code, { id, num: 0, info });
  bella.receive(item(Item.Snowflake, 9));
  await ask(SnowDeed.Plant, [1, 2, 3, 4, 5, 6, 7, 8, 9]);
  await ask(SnowDeed.Merge, [1, 2]);
  await clock.advance(29 * DAY);
  await bella.stateOf(code);
  expect(returnedThings()).toEqual([item(Item.SummonTicket, 1), item(Item.Snowflake, 7)]);
});

test('thirty tries a day lead to about rank 100, and the next day begins without points', async () => {
  const code = ActivityType.ResourceRanking;
  await clock.advance(11.9 * 60 * MINUTE);
  const { ranks: first } = await bella.stateOf(code);
  expect(first.map(({ rank }: { rank: number }) => rank)).toEqual([1, 2, 3, 4, 5, 6, 7]);
  bella.receive(item(Item.Coal, 40));
  await bella.operate(code + 2, { num: 30 });
  await expect(bella.operate(code + 2, { num: 11 }), 'not enough coal').rejects.toThrow();
  const { ranks } = await bella.stateOf(code);
  const mine = ranks.find(
    ({ playerBaseInfo }: never) => (playerBaseInfo as { playerId: number }).playerId === bella.player.id,
  );
  expect(mine).toMatchObject({ key: 30 });
  expect(mine.rank).toBeGreaterThan(85);
  expect(mine.rank).toBeLessThan(115);
  expect(ranks).toHaveLength(7 + 3 + 1 + 3);
  const rankType = RankingType.RankingTypeActivity23Player;
  const { selfRank } = await bella.ask(ranking, 'GetCommonRank', { rankType, rankSubType: code });
  expect(selfRank?.rank).toBe(mine.rank);
  const { selfRank: feast } = await bella.ask(ranking, 'GetCommonRank', {
    rankType,
    rankSubType: ActivityType.ThanksgivingFeast,
  });
  expect(feast, 'another contest').toBeUndefined();
  await clock.advance(DAY / 24);
  await bella.ask(activity, 'GetActivityList');
  expect(lettersOf(bella.player, bella.player.id).map(({ gaps }) => gaps)).toContainEqual([mine.rank]);
  expect((await bella.stateOf(code)).ranks).toHaveLength(7);
  // The prize of a day is kept, even if its player stays away for long.
  await bella.operate(code + 2, { num: 10 });
  clock.takeOver(clock.now() + 10 * DAY);
  await bella.ask(activity, 'GetActivityList');
  const prizes = lettersOf(bella.player, bella.player.id).filter(
    ({ kind }) => kind === MailType.EMailTypeRankingTypeActivity23Player,
  );
  expect(prizes).toHaveLength(2);
});

test('who is expelled before a contest’s end still gets the prize of the guild that they took part for', async () => {
  const { player } = bella;
  const [guild] = guildsOf(player);
  enter(player, guild, newMember(player.id, player.world.now));
  bella.receive(item(Item.Coal, 30));
  await bella.operate(ActivityType.ResourceRanking + 2, { num: 30 });
  leave(player, guild, player.id, false);
  await clock.advance(DAY);
  await bella.ask(activity, 'GetActivityList');
  const kinds = lettersOf(player, player.id).map(({ kind }) => kind);
  expect(kinds).toContain(MailType.EMailTypeRankingTypeActivity23Guild);
});

test('food brings points and sometimes a ticket, at the latest with the twentieth piece', async () => {
  const code = ActivityType.MoonCakeEating;
  const eaten = 6000;
  bella.receive(item(Item.MoonCake, eaten));
  let prizes = 0;
  for (let i = 0; i < eaten / 10; i++) {
    const { info } = await bella.operate(code, { operType: 1, itemCode: Item.MoonCake, num: 10 });
    prizes += info.bingo.length;
  }
  // Mean number of pieces for a ticket, at a chance of 8 % and with the 20th guaranteed.
  expect(eaten / prizes).toBeGreaterThan(9.2);
  expect(eaten / prizes).toBeLessThan(11);
  for (const args of [
    { itemCode: Item.Honey, num: 1 },
    { itemCode: Item.MoonCake, num: 11 },
  ]) {
    await expect(bella.operate(code, { operType: 1, ...args })).rejects.toThrow();
  }
  const claim = { operType: 2, itemCode: 2, num: 1 };
  expect((await bella.operate(code, claim)).items).toMatchObject([{ code: Item.SummonTicket, num: 1 }]);
  await expect(bella.operate(code, claim)).rejects.toThrow();
});

test('gifts accumulate at the rate of the best tier, for twelve hours, and are claimed once', async () => {
  const code = ActivityType.CutDownTrees;
  bella.receive(diamonds(400));
  const waiting = async () => (await bella.stateOf(code)).rewards.length;
  await clock.advance(3 * 60 * MINUTE);
  expect(await waiting(), 'without a tier').toBe(0);
  await bella.operate(code, { operType: 1, costCode: 1 });
  await expect(bella.operate(code, { operType: 1, costCode: 1 }), 'active').rejects.toThrow();
  await expect(bella.operate(code, { operType: 1, costCode: 3 }), 'only by payments').rejects.toThrow();
  await clock.advance(2.5 * 60 * MINUTE);
  expect(await waiting()).toBe(2);
  await bella.operate(code, { operType: 1, costCode: 2 });
  // Half of the time for the third gift had passed, so half of the shorter time is left.
  const left = (await bella.stateOf(code)).nextDt * 1000 - clock.now();
  expect(Math.round(left / MINUTE)).toBe(15);
  await clock.advance(61 * MINUTE);
  expect(await waiting()).toBe(4);
  await bella.claim(code);
  expect(await waiting()).toBe(0);
  await expect(bella.claim(code)).rejects.toThrow();
  const { nextDt } = await bella.stateOf(code);
  expect(nextDt * 1000 - clock.now()).toBeLessThanOrEqual(30 * MINUTE);
  expect(nextDt * 1000 - clock.now()).toBeGreaterThan(0);
  await clock.advance(20 * 60 * MINUTE);
  expect(await bella.stateOf(code)).toMatchObject({ nextDt: 0, rewards: { length: 24 } });
});
