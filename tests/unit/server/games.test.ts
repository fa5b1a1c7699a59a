import { beforeEach, expect, test } from 'vitest';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { JARS, JarDeed, jars } from '#rules/activities/jars';
import { clock } from '#runtime/Clock';
import { canPay } from '#server/game/entities';
import { Item, item } from '#tables/game/codes';
import { Participant } from './Participant';

let bella: Participant;

beforeEach(async () => {
  bella = await Participant.of(['NanGuaDeng', 'BirdieJump', 'UltimateJump']);
});

test('a score pays each mark once: once a day in one game, once for all in the other', async () => {
  const play = async (code: ActivityType, grade: unknown) => {
    const { info, items } = await bella.operate(code, { grade });
    return { info, items: items.map(({ code, num }) => [code, num]) };
  };
  const fly = (grade: unknown) => play(ActivityType.BirdieJump, grade);
  const hop = (grade: unknown) => play(ActivityType.UltimateJump, grade);
  // Bella has passed 100 stages, the last of which gives 17,000 honey.
  expect((await fly(7)).items).toEqual([[Item.Honey, 8500]]);
  bella.player.world.skipDay();
  expect((await fly(4)).info).toEqual({ hGrade: 4 });
  await expect(fly(40), 'a score that needs more time').rejects.toThrow();
  for (const grade of [-1, 2.5, 'ten', 1e9]) await expect(fly(grade)).rejects.toThrow();
  expect((await hop(12)).items).toEqual([[Item.Honey, 51_000]]);
  bella.player.world.skipDay();
  expect((await fly(7)).items, 'a new day').toEqual([[Item.Honey, 8500]]);
  expect((await hop(42)).items, 'not the first mark again').toEqual([[Item.WishStar, 10]]);
});

test('the chosen prize lies in a random jar, and opens the way down', async () => {
  const dig = (args: number) => bella.operate(ActivityType.NanGuaDeng, { id: JarDeed.Break, args });
  const look = async () => jars.data(await bella.stateOf(ActivityType.NanGuaDeng));
  bella.receive(item(Item.Mallet, 40_000));
  await expect(dig(1), 'nothing is chosen').rejects.toThrow();
  const tries: number[] = [];
  for (let layer = 1; layer <= 400; layer++) {
    const { layerNum, poollayerK: type, zMap, bigReward } = await look();
    expect([layerNum, zMap.length, Math.max(...zMap)]).toEqual([layer, JARS, 0]);
    // The last prize of each kind is unlimited. `isDefault` chooses it on all layers of the kind.
    if (layer <= 5)
      await bella.operate(ActivityType.NanGuaDeng, {
        id: JarDeed.Choose,
        type,
        code: type * 1000 + 206,
        isDefault: 1,
      });
    else expect(bigReward.code).toBe(type * 1000 + 206);
    await expect(bella.operate(ActivityType.NanGuaDeng, { id: JarDeed.Descend })).rejects.toThrow();
    let jar = 0;
    while ((await look()).bigReward.targeted !== 1) await dig(++jar);
    tries.push(jar);
    await expect(dig(jar), 'already broken').rejects.toThrow();
    await bella.operate(ActivityType.NanGuaDeng, { id: JarDeed.Descend });
  }
  tries.sort((a, b) => a - b);
  expect(tries[200]).toBeCloseTo(18, -1);
  expect([tries[0], tries.at(-1)]).toEqual([1, JARS]);
  const paid = tries.reduce((sum, num) => sum + num, 0);
  expect(canPay(bella.player, [item(Item.Mallet, 40_000 - paid)])).toBe(true);
  expect(canPay(bella.player, [item(Item.Mallet, 40_001 - paid)])).toBe(false);
});

test('broken jars are still broken when the event returns, as each brings the player closer to the prize', async () => {
  const code = ActivityType.NanGuaDeng;
  bella.receive(item(Item.Mallet, JARS));
  await bella.operate(code, { id: JarDeed.Choose, type: 1, code: 1202 });
  for (let jar = 1; jar <= 5; jar++) await bella.operate(code, { id: JarDeed.Break, args: jar });
  const { zMap, bigReward } = await bella.stateOf(code);
  await clock.advance(29 * 24 * 3600 * 1000);
  expect(await bella.stateOf(code)).toMatchObject({ zMap, bigReward, codeMap: [] });
});

test('a prize can be chosen a limited number of times, and only on layers of its kind', async () => {
  const choose = (type: number, code: number) =>
    bella.operate(ActivityType.NanGuaDeng, { id: JarDeed.Choose, type, code });
  bella.receive(item(Item.Mallet, 1000));
  await expect(choose(2, 2201), 'another kind').rejects.toThrow();
  await expect(choose(1, 2201)).rejects.toThrow();
  // Layers 1, 2, 4 and 6 are of the lowest kind, whose prize 1202 can be chosen three times.
  const found = async (layer: number) => {
    await choose([1, 1, 2, 1, 3, 1][layer - 1], [1202, 1202, 2206, 1202, 3206][layer - 1]);
    for (let jar = 1; jar <= JARS; jar++) {
      const { info } = await bella.operate(ActivityType.NanGuaDeng, { id: JarDeed.Break, args: jar });
      if (jars.data(info).bigReward.targeted) break;
    }
    await bella.operate(ActivityType.NanGuaDeng, { id: JarDeed.Descend });
  };
  for (let layer = 1; layer <= 5; layer++) await found(layer);
  await expect(choose(1, 1202)).rejects.toThrow();
  await choose(1, 1201);
});
