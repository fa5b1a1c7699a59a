import { beforeEach, expect, it } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { MazeGrid, MazeStatus } from '#proxy/proto/AbyssMazeProto';
import { SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { isA, kindOf } from '#rules/maze/layer';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, take } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { runOf } from '#server/game/maze/run';
import maze from '#server/modules/AbyssMaze';
import mazeHeroes from '#server/modules/AbyssMazeHero';
import { startTestWorld, type TestPlayer } from './testWorld';

const DAY = 86_400_000;
/** Noon of a Friday, on which the maze opens. */
const FRIDAY = Date.UTC(2026, 0, 9, 4);
const DIAMONDS = Currency.EPropertyTypeDiamond;

let anna: TestPlayer;

beforeEach(async () => {
  const testWorld = await startTestWorld(FRIDAY);
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 130;
  // Eight heroes of different kinds; the first five are in the team.
  const kinds = new Map(HeroLO.store.getValues().map(({ subType, code }) => [subType, code] as const));
  const state = heroesOf(anna.player);
  state.heroes = [...kinds.values()].slice(0, 8).map((code, i) => {
    return {
      uuid: `h${i + 1}`,
      code,
      level: i < 5 ? 100 + i : 1,
      section: i < 5 ? 10 : 0,
      pos: i < 5 ? i + 1 : 0,
    };
  });
});

const team = { 1: 'h1', 2: 'h2', 3: 'h3', 4: 'h4', 5: 'h5' };
const run = () => runOf(anna.player);
const placeOf = (kind: MazeGrid) => run().cells.findIndex((cell) => isA(kind, cell)) + 1;
const money = () => entityKinds[EntityType.EEntityTypeMoney]?.count?.(anna.player, DIAMONDS) ?? 0;
const refused = expect.objectContaining({ code: expect.any(Number) });

it('opens once a period, for five heroes; those outside the main team get the levels of members who stay at home', async () => {
  expect((await anna.ask(maze, 'GetAbyssMazeInfo')).info).toMatchObject({
    status: MazeStatus.Zero,
    count: 1,
  });
  for (const formation of [{}, { 6: 'h1' }, { 1: 'h1', 2: 'h1' }, { 1: 'nobody' }]) {
    await expect(anna.ask(maze, 'StartGame', { formation })).rejects.toEqual(refused);
  }
  const { info, heroList, mapInfo } = await anna.ask(maze, 'StartGame', {
    formation: { 1: 'h1', 2: 'h2', 3: 'h6', 4: 'h7' },
  });
  expect(info).toMatchObject({ status: MazeStatus.Gaming, curLayer: 1, count: 0 });
  // The level of the strongest hero at home is given first.
  expect([...heroList].map(({ hero }) => [hero?.uuid, hero?.pos, hero?.level])).toEqual([
    ['h1', 1, 100],
    ['h2', 2, 101],
    ['h6', 3, 104],
    ['h7', 4, 103],
  ]);
  expect(mapInfo.get(28)).toMatchObject({ isTurn: true, num: 0 });
  const closed = [...mapInfo].filter(([, cell]) => !cell.isTurn);
  expect(closed.every(([, { eventId, num }]) => !eventId && !num)).toBe(true);
  await expect(anna.ask(maze, 'StartGame', { formation: team })).rejects.toEqual(refused);

  // The maze stays open until Sunday, and a new one opens on Friday.
  await clock.advance(2 * DAY);
  expect((await anna.ask(maze, 'GetAbyssMazeInfo')).info).toMatchObject({
    status: MazeStatus.Gaming,
    curLayer: 1,
  });
  await clock.advance(DAY);
  expect((await anna.ask(maze, 'GetAbyssMazeInfo')).info).toMatchObject({
    status: MazeStatus.Zero,
    count: 0,
  });
  await expect(anna.ask(maze, 'StartGame', { formation: team })).rejects.toEqual(refused);
  await clock.advance(4 * DAY);
  expect((await anna.ask(maze, 'GetAbyssMazeInfo')).info).toMatchObject({
    status: MazeStatus.Zero,
    count: 1,
  });
});

it('a mine hurts the first living hero, until none is left; each revival of a hero costs more', async () => {
  await anna.ask(maze, 'StartGame', { formation: { 2: 'h2', 4: 'h4' } });
  const { heroList } = await anna.ask(mazeHeroes, 'ChangeFormation', { formation: { 2: 'h4', 4: 'h2' } });
  expect([...heroList].map(({ hero }) => hero?.pos)).toEqual([4, 2]);
  await expect(anna.ask(mazeHeroes, 'PutHeroOn', { uuid: 'h1' })).rejects.toEqual(refused);
  const struck: number[] = [];
  const lay = (event: number) => Object.assign(run().cells[0], { event, isOpen: false });
  for (let i = 0; i < 8; i++) {
    lay(1);
    struck.push((await anna.ask(maze, 'KnockFloor', { index: 1 })).mazeBloodPos);
  }
  expect(struck).toEqual([2, 2, 2, 2, 4, 4, 4, 4]);
  lay(0);
  await expect(anna.ask(maze, 'KnockFloor', { index: 1 })).rejects.toEqual(refused);

  take(anna.player, [[EntityType.EEntityTypeMoney, DIAMONDS, money() - 151]]);
  const revive = (uuid: string) => anna.ask(mazeHeroes, 'Resurrection', { uuid: [uuid] });
  await revive('h4');
  expect(money()).toBe(101);
  await expect(revive('h4')).rejects.toEqual(refused);
  for (let i = 0; i < 4; i++) {
    lay(1);
    await anna.ask(maze, 'KnockFloor', { index: 1 });
  }
  const again = await revive('h4');
  expect([money(), [...again.heroList].map(({ isAlive }) => isAlive)]).toEqual([1, [false, true]]);
  await expect(revive('h2')).rejects.toEqual(refused);
  expect(money()).toBe(1);
});

it('the boss is fought with the life that is left; its defeat opens the whole layer and the way to the next', async () => {
  await anna.ask(maze, 'StartGame', { formation: team });
  const boss = placeOf(MazeGrid.Boss);
  await expect(anna.ask(maze, 'Challenge', { index: boss })).rejects.toEqual(refused);
  await expect(anna.ask(maze, 'NextLevel')).rejects.toEqual(refused);
  await anna.ask(maze, 'KnockFloor', { index: boss });

  const lives = run().heroes.map(({ bloodvolume }) => bloodvolume);
  for (const member of run().heroes) member.bloodvolume = 1;
  const lost = await anna.ask(maze, 'Challenge', { index: boss });
  expect(kindOf(lost.mapInfo.get(boss)?.eventId ?? 0)).toBe(MazeGrid.Boss);
  expect([...lost.heroList].some(({ isAlive }) => isAlive)).toBe(false);
  await expect(anna.ask(maze, 'Challenge', { index: boss })).rejects.toEqual(refused);

  // Full life and fifty times the attributes, to win the fight.
  for (const [i, member] of run().heroes.entries()) {
    Object.assign(member, { isAlive: true, bloodvolume: lives[i] });
  }
  for (const { hero } of run().heroes) {
    const attr = Object.entries(hero.attr ?? {}).map(([type, value]) => [type, Number(value) * 50]);
    Object.assign(hero, { attr: Object.fromEntries(attr) });
  }
  const won = await anna.ask(maze, 'Challenge', { index: boss });
  expect(kindOf(won.mapInfo.get(boss)?.eventId ?? 0)).toBe(MazeGrid.NextLevel);
  expect([...won.mapInfo].every(([, cell]) => cell.isTurn && !cell.num)).toBe(true);
  expect(won.mapProp.get(MazeGrid.Boss)).toMatchObject({ done: 1, total: 1 });
  expect(anna.pushes.filter((push) => push instanceof SBattleInfoP_Battle_S2C)).toHaveLength(2);

  const chest = placeOf(MazeGrid.TreasureChest);
  const before = won.mapProp.get(MazeGrid.TreasureChest)?.done ?? 0;
  const { clientReward, mapProp } = await anna.ask(maze, 'GetReward', { index: chest });
  expect((clientReward?.items.length ?? 0) + (clientReward?.money.length ?? 0)).toBe(1);
  expect(mapProp.get(MazeGrid.TreasureChest)?.done).toBe(before + 1);
  await expect(anna.ask(maze, 'GetReward', { index: chest })).rejects.toEqual(refused);

  // The next layer heals everybody, so a revival would be paid for nothing.
  Object.assign(run().heroes[0], { isAlive: false, bloodvolume: 0 });
  const uuid = [run().heroes[0].hero.uuid ?? ''];
  await expect(anna.ask(mazeHeroes, 'Resurrection', { uuid })).rejects.toEqual(refused);
  const next = await anna.ask(maze, 'NextLevel');
  expect(next.info).toMatchObject({ curLayer: 2, status: MazeStatus.Gaming });
  expect([...next.heroList].every(({ isAlive, bloodvolume }) => isAlive && bloodvolume > 1)).toBe(true);

  // After the last layer only its chests can still be opened.
  run().layer = 14;
  const last = placeOf(MazeGrid.Boss);
  await anna.ask(maze, 'KnockFloor', { index: last });
  const { info } = await anna.ask(maze, 'Challenge', { index: last });
  expect(info?.status).toBe(MazeStatus.End);
  await expect(anna.ask(maze, 'NextLevel')).rejects.toEqual(refused);
  await anna.ask(maze, 'GetReward', { index: placeOf(MazeGrid.TreasureChest) });
});

it('the power shown in the fight is that of the heroes who still live in the maze', async () => {
  await anna.ask(maze, 'StartGame', { formation: team });
  const boss = placeOf(MazeGrid.Boss);
  await anna.ask(maze, 'KnockFloor', { index: boss });
  const [fallen, ...others] = run().heroes;
  Object.assign(fallen, { isAlive: false, bloodvolume: 0 });
  await anna.ask(maze, 'Challenge', { index: boss });
  const battle = anna.pushes.findLast((push) => push instanceof SBattleInfoP_Battle_S2C);
  const power = others.reduce((sum, { hero }) => sum + Number(hero.fightCap), 0);
  expect(battle?.teams[0].baseInfo?.fightCap).toBe(power);
});
