import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { DailyFortressStageLO } from '#config/table/dungeons';
import { DailyFortressInfoP_DailyFortress_S2C } from '#proxy/proto/DailyFortressProto';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import bag from '#server/modules/Bag';
import dreams from '#server/modules/DailyFortress';
import { giveTeam } from './giveTeam';
import '#server/modules/PlayerInfo';
import { readGame } from '#tables/check';
import { Item, item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { createTestWorld, type TestPlayer } from './testWorld';

/** A Monday morning in the server's zone, when the dreams of honey and gold are open. */
const MONDAY = Date.UTC(2026, 0, 5, 2);
const DAY = 86_400_000;
const [HONEY, SEA] = [1, 2];
const folder = mkdtempSync(join(tmpdir(), 'dreams-'));
let testWorld: ReturnType<typeof createTestWorld>;
let anna: TestPlayer;

beforeAll(async () => {
  clock.takeOver(MONDAY);
  readGame(main, preload);
  testWorld = createTestWorld(folder);
  anna = await testWorld.join('anna');
  giveTeam(anna.player, 150);
  Object.assign(adventureOf(anna.player), { section: 41, record: 40 });
});
afterAll(async () => {
  await testWorld.close();
  rmSync(folder, { recursive: true });
});

const refused = (asked: Promise<unknown>) => expect(asked).rejects.toThrow();

it('dreams are won one after the other, then swept, three times a day, on their weekdays', async () => {
  const fight = (chapterCode: number, stageCode: number) =>
    anna.ask(dreams, 'Challenge', { chapterCode, stageCode });
  const sweep = (stageCode: number, times = 1, chapterCode = HONEY) =>
    anna.ask(dreams, 'Sweep', { chapterCode, stageCode, times });

  await refused(fight(SEA, 2001));
  await refused(fight(SEA, 1001));
  await refused(fight(HONEY, 1002));
  await refused(sweep(1001));
  expect(await fight(HONEY, 1001)).toMatchObject({ cTimes: 2, hBuyTimes: 0 });
  await refused(fight(HONEY, 1001));
  const { stageL, cTimes } = await fight(HONEY, 1002);
  expect([[...stageL], cTimes]).toEqual([[1001, 1002], 1]);
  // This dream needs a later stage of the adventure.
  await refused(fight(HONEY, 1003));

  await refused(sweep(1001, 0));
  await refused(sweep(1001, 2));
  const swept = await sweep(1001);
  const [honey] = [...(swept.clientReward?.items ?? [])];
  const wanted = [...(DailyFortressStageLO.get(1001)?.commonReward.entites ?? [])];
  expect(honey.num).toBe(wanted.find(({ code }) => code === honey.code)?.num);
  await refused(sweep(1001));

  give(anna.player, [item(Item.FortressTicket, 1)]);
  await anna.ask(bag, 'UseProp', { code: Item.FortressTicket, num: 1 });
  const pushedInfo = anna.pushes.findLast((push) => push instanceof DailyFortressInfoP_DailyFortress_S2C);
  expect(pushedInfo).toMatchObject({ cTimes: 1, hBuyTimes: 1 });

  // The ticket's try is kept until the day's own tries are used.
  await clock.advance(DAY);
  expect(await anna.ask(dreams, 'GetDailyFortressInfo')).toMatchObject({ cTimes: 4, hBuyTimes: 1 });
  await refused(sweep(1001));
  expect(await fight(SEA, 2001)).toMatchObject({ cTimes: 3, hBuyTimes: 1 });
  expect(await sweep(2001, 3, SEA)).toMatchObject({ cTimes: 0, hBuyTimes: 0 });
});
