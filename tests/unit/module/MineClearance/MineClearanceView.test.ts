import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { EntranceTimeLO } from '#config/table/guide';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import type { Node } from '#engine/scene/Node';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { MineClearanceModule } from '#module/MineClearance/MineClearanceModule';
import { MineClearanceView, riseView, TipsView } from '#module/MineClearance/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { MazeGrid, MazeStatus } from '#proxy/proto/AbyssMazeProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { AbyssMazeHeroProxy } from '#proxy/proxy/AbyssMazeHeroProxy';
import { AbyssMazeProxy } from '#proxy/proxy/AbyssMazeProxy';
import { clear, eventOf, isA } from '#rules/maze/layer';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { give } from '#server/game/entities';
import { heroesOf } from '#server/game/heroes/state';
import { runOf } from '#server/game/maze/run';
import maze from '#server/modules/AbyssMaze';
import mazeHeroes from '#server/modules/AbyssMazeHero';
import { diamonds } from '#tables/game/codes';
import { fillTable } from '../../config/fillTable';
import { logInAt } from '../../core/utils/time/wallClock';
import { startTestWorld, type TestPlayer } from '../../server/testWorld';
import { find, openStage, show, tap } from '../common/view/stage';
import { ServedLine } from '../ServedLine';

const FRIDAY = Date.UTC(2026, 0, 9, 4);
let anna: TestPlayer;
let line: ServedLine;

const knocks = () => line.sent.filter((name) => name === 'KnockFloor').length;

beforeAll(() => {
  openStage();
  MineClearanceModule.Ins.onLoad();
});
beforeEach(async () => {
  openStage();
  anna = await (await startTestWorld(FRIDAY)).join('anna');
  adventureOf(anna.player).record = 130;
  const [{ uuid }] = heroesOf(anna.player).heroes;
  await anna.ask(maze, 'StartGame', { formation: { 1: uuid } });
  line = new ServedLine(anna, [maze, mazeHeroes]);
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

async function openMaze(): Promise<void> {
  AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest([]);
  await clock.advance(0);
  await show(MineClearanceView);
  await clock.advance(1000);
}

/** Taps the place of a node at the given times, whatever is there then. */
async function tapPlaceOf(name: string, ...times: readonly number[]): Promise<void> {
  const place = find(name).toWorld();
  let root: Node = find(name);
  while (root.parent) root = root.parent;
  const touches = new TouchDispatcher(() => root);
  for (const time of times) {
    touches.begin(1, place, time);
    touches.end(1, place, time);
    await clock.advance(100);
  }
}

it('a double tap on the door opens no cell of the next layer', async () => {
  const { cells } = runOf(anna.player);
  clear(cells);
  const door = cells.findIndex((cell) => isA(MazeGrid.NextLevel, cell));
  for (const [place, cell] of cells.entries()) if (place !== door) cell.event = 0;
  await openMaze();
  await tapPlaceOf(`mineItem${door + 1}`, 1, 1.1);
  expect([runOf(anna.player).layer, knocks()]).toEqual([2, 0]);
  await clock.advance(300);
  await tapPlaceOf(`mineItem${door + 1}`, 1.5);
  expect(knocks()).toBe(1);
});

it('the door that the last boss leaves says why it stays closed', async () => {
  const run = runOf(anna.player);
  clear(run.cells);
  run.status = MazeStatus.End;
  const message = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  await openMaze();
  await tapPlaceOf(`mineItem${run.cells.findIndex((cell) => isA(MazeGrid.NextLevel, cell)) + 1}`, 1);
  expect(message.mock.calls).toEqual([['这里已经是最后一层了']]);
});

it.each([
  ['are opened, too', MazeGrid.Mine, 3],
  ['aren’t opened again if that one has revealed them', MazeGrid.Zero, 1],
])('cells that are tapped before the answer for the first one %s', async (_, others, requests) => {
  const { cells } = runOf(anna.player);
  for (const cell of cells) Object.assign(cell, { isOpen: false, event: eventOf(others) });
  const tapped = [1, 15, 30];
  for (const place of tapped) cells[place - 1].event = 0;
  await openMaze();
  line.delay = 0.3;
  for (const place of tapped) await tapPlaceOf(`mineItem${place}`, 1);
  await clock.advance(1000);
  expect([tapped.every((place) => cells[place - 1].isOpen), knocks()]).toEqual([true, requests]);
});

it('the boss that is tapped before an answer isn’t fought after the player has left the maze', async () => {
  const { cells } = runOf(anna.player);
  const boss = cells.findIndex((cell) => isA(MazeGrid.Boss, cell));
  for (const [place, cell] of cells.entries()) cell.isOpen = place === boss;
  AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest([]);
  await clock.advance(0);
  await show(MineClearanceView, undefined, UILayerType.FullScreen);
  await clock.advance(1000);
  line.delay = 0.3;
  for (const place of [boss ? 0 : 1, boss]) await tapPlaceOf(`mineItem${place + 1}`, 1);
  UIMgr.Ins.close(MineClearanceView);
  await clock.advance(1000);
  expect([knocks(), line.sent.includes('Challenge')]).toEqual([1, false]);
});

it('a fight with the boss that lasts beyond the maze’s end still shows its result before the maze closes', async () => {
  await openMaze();
  const isWatched = vi.spyOn(BattleMgr.Ins, 'isWatched', 'get').mockReturnValue(true);
  runOf(anna.player).status = MazeStatus.Zero;
  AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest([]);
  await clock.advance(1000);
  expect([MineClearanceModule.Ins.isUnderWay, UIMgr.Ins.isOpen(MineClearanceView)]).toEqual([false, true]);
  isWatched.mockRestore();
  const battle = { battleType: BattleType.EBattleTypeAbyssMaze } as never;
  BattleModule.Ins.dispatchEvent(BattleModuleEventType.BattleViewClose, battle);
  await clock.advance(1000);
  expect(UIMgr.Ins.isOpen(MineClearanceView)).toBe(false);
});

it('a double tap on the button that revives a hero opens no cell behind it', async () => {
  const { heroes, cells } = runOf(anna.player);
  Object.assign(heroes[0], { isAlive: false, bloodvolume: 0 });
  for (const cell of cells) cell.isOpen = false;
  give(anna.player, [diamonds(1000)]);
  vi.spyOn(MineClearanceModule.Ins, 'revive').mockImplementation(({ hero }) =>
    AbyssMazeHeroProxy.Ins.ResurrectionRequest({ uuid: [hero?.uuid ?? ''] }, []),
  );
  await openMaze();
  await show(riseView, { slot: 1 });
  await clock.advance(1000);
  await tapPlaceOf('btn_rise', 1, 1.1);
  expect([heroes[0].isAlive, knocks()]).toEqual([true, 0]);
});

it('the dialog that revives a hero closes when the boss is beaten, as the next layer does that for free', async () => {
  const { heroes, cells } = runOf(anna.player);
  Object.assign(heroes[0], { isAlive: false, bloodvolume: 0 });
  await openMaze();
  await show(riseView, { slot: 1 });
  clear(cells);
  AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest([]);
  await clock.advance(1000);
  expect(UIMgr.Ins.isOpen(riseView)).toBe(false);
});

it('a player who confirms the start again after a late answer enters the run that has begun', async () => {
  AbyssMazeProxy.Ins.GetAbyssMazeInfoRequest([]);
  await clock.advance(0);
  await show(TipsView, {});
  tap('yesBtn');
  await clock.advance(1000);
  expect([line.orders, UIMgr.Ins.isOpen(MineClearanceView)]).toEqual([[], true]);
});

it('a lost answer about the run, which costs nothing, puts what the player owns in no doubt', async () => {
  logInAt('2026-01-09 12:00:00');
  fillTable(EntranceTimeLO, [{ id: Feature.AbyssMaze, timeConfig: [[[0, 0, 0], [23, 59, 59], [5]]] }]);
  FightModeMgr.Ins.onLoad();
  MineClearanceModule.Ins.onExitGame();
  line = new ServedLine(anna, [maze, mazeHeroes]);
  line.fates.set('GetAbyssMazeInfo', 'unanswered');
  MineClearanceModule.Ins.open();
  await clock.advance(1000);
  expect([line.sent[0], LostAnswers.Ins.isInDoubt]).toEqual(['GetAbyssMazeInfo', false]);
});
