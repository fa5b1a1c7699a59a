import { afterEach, beforeAll, beforeEach, expect, it } from 'vitest';
import { HeroArtifactLO } from '#config/table/gear';
import { HeroLO } from '#config/table/heroes';
import { SecondAchievementTaskLO } from '#config/table/tasks';
import { BattleType, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { OnNewDayP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { UpdateTimeByBackStageP_Test_S2C } from '#proxy/proto/TestProto';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { dayOf } from '#server/game/days';
import { testCommands } from '#server/game/dev/commands';
import { toys } from '#server/game/gear/toys';
import { heroesOf } from '#server/game/heroes/state';
import { deeds } from '#server/game/tasks/deeds';
import { atEnd, DAYS } from '#server/game/world/index';
import heroArtifact from '#server/modules/HeroArtifact';
import loginGame from '#server/modules/LoginGame';
import testModule from '#server/modules/Test';
import { createTestWorld, startTestWorld, type TestPlayer, type TestWorld } from './testWorld';

const DAY = 86_400;
const ends: number[] = [];

let testWorld: TestWorld;
let anna: TestPlayer;

beforeAll(() => {
  atEnd('Commands', DAYS, ({ server }, { number }) => server === 1 && ends.push(number));
});
beforeEach(async () => {
  testCommands.isOpen = true;
  testWorld = await startTestWorld(Date.UTC(2026, 0, 4, 10), () => undefined);
  anna = await testWorld.join('anna');
});
afterEach(() => {
  testCommands.isOpen = false;
});

const run = (cmd: string, extra?: object | string, who = anna) =>
  who.ask(testModule, 'MakeTestOper', {
    cmd,
    extra: typeof extra === 'string' ? extra : JSON.stringify(extra),
  });
const heroes = () => heroesOf(anna.player).heroes;

it('all commands are refused while they are switched off, and those of missing features always', async () => {
  const requests = Object.entries(testModule.inGame);
  expect(requests).toHaveLength(93);
  const refused = () =>
    requests
      .filter(([, handler]) => {
        try {
          handler?.(anna.player, {});
          return false;
        } catch {
          return true;
        }
      })
      .map(([name]) => name);
  testCommands.isOpen = false;
  expect(refused()).toHaveLength(93);
  testCommands.isOpen = true;
  expect(refused()).toEqual(expect.arrayContaining(['openWorldTower', 'addPet', 'PeakWarAddRobot']));
});

it.each([
  '5',
  '[[3,30000001]]',
  '[[3,30000001,-5]]',
  '[[3,30000001,"5"]]',
  '{',
  // Equipment can't be owned as an item, and thousands of heroes would slow the server down.
  '[[8,80000001,1]]',
  '[[4,41000101,100000]]',
  // No hero has this code.
  '[[4,1,1]]',
])('gives only whole numbers of things that a player can own: refuses %s', async (rewards) => {
  await expect(run('AddRewards', { rewards })).rejects.toThrow();
});

it('items can be given as JSON text, as a list, and by requests of their own', async () => {
  const five = { items: [{ type: 3, code: 30000001, num: 5 }] };
  for (const rewards of ['[[3,30000001,5]]', [[3, 30000001, 5]]]) {
    expect((await run('AddRewards', { rewards })).clientReward).toMatchObject(five);
  }
  const reply = await anna.ask(testModule, 'addItem', { code: 30000001, num: 5 });
  expect(reply.clientReward).toMatchObject(five);
});

it('the next day begins for all players, and stays after a restart', async () => {
  const bella = await testWorld.join('bella', 2);
  const today = dayOf(testWorld.world.now);
  ends.length = 0;
  const { retExtra } = await run('serverCrossDay');
  expect([dayOf(Number(retExtra)), Number(retExtra)]).toEqual([today + 1, testWorld.world.now]);
  // Clients get the new time before the news of the new day.
  const arePushed = () =>
    [anna, bella].flatMap(({ pushes }) =>
      [UpdateTimeByBackStageP_Test_S2C, OnNewDayP_PlayerInfo_S2C].map((kind) =>
        pushes.some((news) => news instanceof kind),
      ),
    );
  expect(arePushed()).toEqual([true, false, true, false]);
  await clock.advance(1000);
  expect(arePushed()).toEqual([true, true, true, true]);
  await anna.ask(loginGame, 'Ping');
  expect(ends).toEqual([today]);

  const { folder } = testWorld.world.accounts.files;
  await testWorld.close();
  testWorld = createTestWorld(folder, () => undefined);
  const carl = await testWorld.join('carl');
  expect([dayOf(testWorld.world.now), dayOf(carl.player.role.createDt)]).toEqual([today + 1, today + 1]);
  await clock.advance(DAY * 1000);
  expect(carl.pushes.some((news) => news instanceof OnNewDayP_PlayerInfo_S2C)).toBe(true);
  await testWorld.close();
});

it('the team jumps to any stage of the adventure as if it had reached it', async () => {
  await run('changeHangUpSectionId', { sectionId: 21, round: 2 });
  expect(adventureOf(anna.player)).toMatchObject({ section: 21, round: 2, record: 20 });
  await anna.ask(testModule, 'HangUpSkipLayer', { layer: 3 });
  expect(adventureOf(anna.player)).toMatchObject({ section: 3, round: 1, record: 2 });
  for (const stage of [{ sectionId: 99_999 }, { sectionId: 3, round: 99 }, {}]) {
    await expect(run('changeHangUpSectionId', stage)).rejects.toThrow();
  }
});

it('heroes get the highest level and more attributes, and leave their toys behind when they are removed', async () => {
  const { fightCap } = anna.player.role;
  const { attrs } = await anna.ask(testModule, 'AddAttr', { pos: 1, attrs: { 1: 100_000 } });
  expect([...attrs]).toEqual([[1, 100_000]]);
  expect(anna.player.role.fightCap).toBeGreaterThan(fightCap);
  await run('UpHeroMax');
  expect(new Set(heroes().map(({ level }) => level)).size).toBe(1);
  const code = Number(HeroLO.store.getKeys()[0]);
  await run('AddRewards', {
    rewards: [
      [4, code, 9],
      [9, Number(HeroArtifactLO.store.getKeys()[0]), 1],
    ],
  });
  const [toy] = toys.listOf(anna.player);
  const reserve = heroes().find(({ pos }) => !pos);
  await anna.ask(heroArtifact, 'HeroArtifactPutOn', { uuid: toy.uuid, heroUuid: reserve?.uuid });
  expect(toys.listOf(anna.player)[0].heroUuid).toBe(reserve?.uuid);
  await run('ClearHeroBag');
  expect(heroes().every(({ pos }) => pos > 0)).toBe(true);
  expect(toys.listOf(anna.player)[0].heroUuid).toBeUndefined();
});

it('a task can be completed at once, and any two teams can fight', async () => {
  const task = SecondAchievementTaskLO.get(11001) as SecondAchievementTaskLO;
  await run('doneTaskItem', { taskCode: task.code });
  expect(deeds(anna.player, task.subType)).toBe(task.target?.[0]);
  anna.pushes.length = 0;
  const code = Number(HeroLO.store.getKeys()[0]);
  await run('BattleTest', { attacks: [{ code }, { code }], defenceId: 5 });
  await run('riskTestBattle', { leftId: 12, rightId: 11 });
  const battles = anna.pushes.filter((news) => news instanceof SBattleInfoP_Battle_S2C);
  expect(battles).toMatchObject([
    { battleType: BattleType.EBattleTypeTest, teams: [{ camp: 1 }, { camp: 2, baseInfo: { playerId: 5 } }] },
    { battleType: BattleType.EBattleTypeTest },
  ]);
  const ids = [...(battles[1]?.teams ?? [])].map(({ entities }) => entities[0].entityId);
  expect(ids).toEqual([1101, 2101]);
  await expect(run('BattleTest', { attacks: [{ code: 7 }] })).rejects.toThrow();
});

it.each([
  ['test', 'addItem', { id1: 4, id2: 1 }],
  ['test', 'MakeTestOper', { id1: 4, id2: 174 }],
  ['Bag', 'UseProp', { id1: 3 }],
  ['test', 'nothing', undefined],
  ['nobody', 'addItem', undefined],
])('returns the protocol ids of %s.%s', async (module, cmd, place) => {
  const asked = run('getPackageAndOperId', { module, cmd });
  if (place) expect(JSON.parse((await asked).retExtra)).toMatchObject(place);
  else await expect(asked).rejects.toThrow();
});

it.each([
  ['addGuildTranscriptHuntTimes', { times: 5 }],
  ['championTestBattle', undefined],
  ['addWorldKingBattleTimes', { times: 10 }],
  ['forceEnrollGuild', undefined],
  ['enrollGuildPlayer', undefined],
  ['modifyOffsetTime', undefined],
  ['finishTask', { code: 101 }],
  ['fishingNextFishCode', '0'],
])('a rich player can run %s', async (name, extra) => {
  anna.player.world.isRich = true;
  const rich = await testWorld.join('rich');
  if (name === 'enrollGuildPlayer') await run('forceEnrollGuild', undefined, rich);
  await expect(run(name, extra, rich)).resolves.toBeDefined();
});
