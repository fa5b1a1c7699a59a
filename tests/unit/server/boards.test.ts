import { beforeEach, expect, test } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BAG_POINTS, Deck, keyOf, requestOf } from '#rules/activities/cardDecks';
import { clock } from '#runtime/Clock';
import { turnedOn } from '#server/game/activities/turnedOn';
import { weekOf } from '#server/game/days';
import { canPay, give } from '#server/game/entities';
import server from '#server/modules/Activity';
import { Item, item } from '#tables/game/codes';
import { Participant } from './Participant';
import { startTestWorld, type TestPlayer } from './testWorld';

const names = ['DiceBoard', 'Turntable', 'FlopGame', 'IWD_IntimacyGift', 'ValentineSendFlowers'];
let bella: Participant;

beforeEach(async () => {
  bella = await Participant.of(names);
});

test('a fair die leads round the board, and laps bring their gifts once', async () => {
  bella.receive(item(Item.LuckyDie, 6000));
  const faces = new Map<number, number>();
  let steps = 0;
  for (let batch = 0; batch < 600; batch++) {
    const { info } = await bella.operate(ActivityType.DiceBoard, { times: 10 });
    for (const face of info.stepList as number[]) {
      faces.set(face, (faces.get(face) ?? 0) + 1);
      steps += face;
    }
  }
  expect([...faces.keys()].sort()).toEqual([1, 2, 3, 4, 5, 6]);
  for (const count of faces.values()) expect(count / 6000).toBeCloseTo(1 / 6, 1);
  expect(await bella.stateOf(ActivityType.DiceBoard)).toEqual({
    id: steps % 24,
    round: Math.floor(steps / 24),
    targeted: [],
  });
  const gifts = await bella.claim(ActivityType.DiceBoard, { id: 6 });
  expect(gifts).toMatchObject([{ code: Item.SummonTicket, num: 2 }]);
  await expect(bella.claim(ActivityType.DiceBoard, { id: 6 })).rejects.toThrow();
  await expect(bella.operate(ActivityType.DiceBoard, { times: 10 }), 'no dice left').rejects.toThrow();
  await expect(bella.operate(ActivityType.DiceBoard, { times: 1000 })).rejects.toThrow();
});

test('the track keeps to the chances and the guarantee of its rules', async () => {
  const runs = 20_000;
  bella.receive(item(Item.Fuel, runs));
  const hits: number[] = [];
  for (let i = 0; i < runs / 10; i++)
    hits.push(...(await bella.operate(ActivityType.Turntable, { times: 10 })).info.bingo);
  const share = (cell: number) => hits.filter((hit) => hit === cell).length / runs;
  const best = hits.flatMap((hit, i) => (hit === 8 ? [i] : []));
  const waits = best.map((place, i) => place - (best[i - 1] ?? -1));
  expect(Math.max(...waits)).toBe(50);
  expect(waits.sort((a, b) => a - b)[Math.floor(waits.length / 2)]).toBeGreaterThan(24);
  // With the guarantee the best cell comes more often than by chance: 7 times in a week of 210 tries.
  expect(share(8) * 210).toBeCloseTo(7.3, 0);
  const chances = [[1, 0.12], [2, 0.1], [3, 0.075], [5, 0.045]] as const; // biome-ignore format: a table
  for (const [cell, chance] of chances) expect(Math.abs(share(cell) - chance)).toBeLessThan(0.01);
});

test('each card comes once a round, and a new round begins only after the best one', async () => {
  const deck = Deck.Flowers;
  const turn = (place: number) =>
    bella.operate(ActivityType.FlopGame, { actionType: 3, id: requestOf(deck), num: keyOf(deck, place) });
  const reset = () => bella.operate(ActivityType.FlopGame, { actionType: 1, id: requestOf(deck) });
  bella.receive(item(Item.FlowerToken, 9 * 400));
  const tries: number[] = [];
  let bags = 0;
  for (let round = 0; round < 400; round++) {
    const cards: number[] = [];
    for (let place = 1; place <= 9; place++) {
      const { info, items } = await turn(place);
      cards.push(info.recordList.find(([key]: number[]) => key === keyOf(deck, place))[1]);
      bags += items.filter(({ code }) => code === Item.SpringBag).length;
      if (cards.at(-1) === 9) tries.push(place);
      else if (!cards.includes(9)) await expect(reset()).rejects.toThrow();
    }
    expect(new Set(cards).size).toBe(9);
    await expect(turn(3), 'already turned').rejects.toThrow();
    await reset();
  }
  expect(tries.reduce((sum, num) => sum + num, 0) / tries.length).toBeCloseTo(5, 0);
  expect(bags).toBe(Math.floor((400 * (8 * 5 + 20)) / BAG_POINTS));
  const other = { actionType: 3, id: requestOf(Deck.Bamboo), num: keyOf(deck, 1) };
  await expect(bella.operate(ActivityType.FlopGame, other), 'a card of the other deck').rejects.toThrow();
});

test('friends give a reward for each stage of intimacy, in order', async () => {
  const code = ActivityType.IWD_IntimacyGift;
  const [{ id }, { id: other }] = await bella.stateOf(code);
  bella.receive(item(Item.CrystalBall, 8));
  for (let i = 0; i < 7; i++) await bella.operate(code, { id, itemId: Item.CrystalBall });
  expect(await bella.stateOf(code)).toMatchObject([
    { id, intimacy: 210, rewardInfo: [] },
    { intimacy: 0 },
    {},
  ]);
  await expect(bella.claim(code, { id: other, target: 100 })).rejects.toThrow();
  await expect(bella.claim(code, { id, target: 50 })).rejects.toThrow();
  // A claim of the second stage includes the first.
  const gifts = await bella.claim(code, { id, target: 200 });
  expect(gifts.find((one) => one.code === Item.SummonTicket)).toMatchObject({ num: 2 });
  expect((await bella.stateOf(code))[0]).toMatchObject({ rewardInfo: [100, 200] });
  await expect(bella.operate(code, { id: 1, itemId: Item.CrystalBall }), 'no such friend').rejects.toThrow();
  await expect(
    bella.operate(code, { id, itemId: Item.SpringBag }),
    'not a gift for friends',
  ).rejects.toThrow();
  expect(canPay(bella.player, [item(Item.CrystalBall, 2)]), 'one more came back').toBe(true);
});

test('flowers are added to the number that a hero has from all players', async () => {
  const code = ActivityType.ValentineSendFlowers;
  const numOf = async (hero: number) =>
    (await bella.stateOf(code)).ranks.find(([id]: number[]) => id === hero)[1] as number;
  const [[hero]] = (await bella.stateOf(code)).ranks;
  const before = await numOf(hero);
  bella.receive(item(Item.Rose, 25));
  const { items } = await bella.operate(code, { id: hero, num: 25 });
  expect(items.find((one) => one.code === Item.SummonTicket)).toMatchObject({ num: 2 });
  expect(await numOf(hero)).toBe(before + 25);
  await expect(bella.operate(code, { id: hero, num: 1 }), 'no roses left').rejects.toThrow();
});

test('players who joined at different times see the same flowers, until the week is over', async () => {
  turnedOn.clear();
  const DAY = 86_400_000;
  const code = ActivityType.ValentineSendFlowers;
  // The Friday before the ninth of twelve weeks: players who are new on it take part from the next Friday on.
  let friday = Date.UTC(2026, 0, 9, 4);
  while (friday - 14 * DAY < clock.now() || weekOf(friday / 1000) % 12 !== 7) friday += 7 * DAY;
  const { join } = await startTestWorld(friday - 14 * DAY);
  const old = await join('old');
  await clock.advance(14 * DAY);
  const young = await join('young');
  await clock.advance(7 * DAY);
  const ranks = async (who: TestPlayer) => {
    const { infos } = await who.ask(server, 'GetCommonActivityInfoList', { codes: [code] });
    return JSON.parse([...infos][0].info).ranks as [number, number][];
  };
  const [[hero, before]] = await ranks(old);
  for (const [who, num] of [
    [old, 20],
    [young, 3],
  ] as const) {
    // biome-ignore format: a table
    give(who.player, [item(Item.Rose, num)]);
    await who.ask(server, 'DoCommonOperation', { code, jsonArgs: JSON.stringify({ id: hero, num }) });
  }
  expect((await ranks(young))[0]).toEqual([hero, before + 23]);
  expect(await ranks(old)).toEqual(await ranks(young));
  await clock.advance(3 * DAY);
  give(old.player, [item(Item.Rose, 1)]);
  const late = old.ask(server, 'DoCommonOperation', { code, jsonArgs: `{"id":${hero},"num":1}` });
  await expect(late).rejects.toThrow();
});

test('draws, points and flowers towards a certain prize still count when the event returns', async () => {
  bella.receive(item(Item.Fuel, 50), item(Item.Rose, 10), item(Item.FlowerToken, 9));
  // The first cell of the track, and the first card that is left.
  Object.assign(bella.player.world, { random: () => 0 });
  for (let i = 0; i < 49; i++) await bella.operate(ActivityType.Turntable, { times: 1 });
  const [{ id }] = (await bella.stateOf(ActivityType.ValentineSendFlowers)).ranks.map(([id]: number[]) => ({
    id,
  }));
  await bella.operate(ActivityType.ValentineSendFlowers, { id, num: 9 });
  const card = (place: number) => ({
    actionType: 3,
    id: requestOf(Deck.Flowers),
    num: keyOf(Deck.Flowers, place),
  });
  for (let place = 1; place <= 8; place++) await bella.operate(ActivityType.FlopGame, card(place));
  const { points } = await bella.stateOf(ActivityType.FlopGame);
  await clock.advance(29 * 24 * 3600 * 1000);

  expect((await bella.operate(ActivityType.Turntable, { times: 1 })).info.bingo).toEqual([8]);
  const { items } = await bella.operate(ActivityType.ValentineSendFlowers, { id, num: 1 });
  expect(items.map(({ code }) => code)).toContain(Item.SummonTicket);
  expect(points).toBe(40);
  await bella.operate(ActivityType.FlopGame, card(9));
  expect((await bella.stateOf(ActivityType.FlopGame)).points, 'with the grand prize').toBe(60);
});

test('steps of a lap and a hero’s affection towards the next reward still count when the event returns', async () => {
  const code = ActivityType.IWD_IntimacyGift;
  bella.receive(item(Item.CrystalBall, 6), item(Item.LuckyDie, 1));
  const [{ id }] = await bella.stateOf(code);
  for (let i = 0; i < 6; i++) await bella.operate(code, { id, itemId: Item.CrystalBall });
  await bella.operate(ActivityType.DiceBoard, { times: 1 });
  const { id: place } = await bella.stateOf(ActivityType.DiceBoard);
  await clock.advance(29 * 24 * 3600 * 1000);
  expect((await bella.stateOf(code))[0]).toEqual({ id, intimacy: 80, rewardInfo: [] });
  expect(await bella.stateOf(ActivityType.DiceBoard)).toMatchObject({ id: place, round: 0 });
  expect(place).toBeGreaterThan(0);
});
