import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BaseModule } from '#runtime/BaseModule';
import { ClassUtils, RefClass } from '#runtime/ClassUtils';
import { LogMgr } from '#runtime/LogMgr';
import { storeComesLate } from '#runtime/lateStores';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { MVCRegister, OpensWith } from '#runtime/MVCRegister';
import { forgetSingles, single } from '#runtime/single';

const calls: string[] = [];

class Noting extends BaseModule {
  override onLoad = () => void calls.push(`${this.moduleName} load`);
  override onEnterGame = () => void calls.push(`${this.moduleName} enter`);
  override onUpdateData = () => void calls.push(`${this.moduleName} update`);
  override onExitGame = () => void calls.push(`${this.moduleName} exit`);
}

@MVCRegister
class FirstModule extends Noting {
  static get Ins(): FirstModule {
    return single(FirstModule);
  }
}

@MVCRegister
class FailingModule extends BaseModule {
  override onEnterGame(): void {
    throw new Error('on purpose');
  }
}

@RefClass
@MVCRegister
class LastModule extends Noting {}

class MazeProxy {}
const [TOWER, MAZE, GUILD, POND, MINE] = [1, 2, 3, 4, 5];
/** Protocol modules. */
const [POND_NEWS, MINE_NEWS] = [84, 118];

@OpensWith(TOWER)
class TowerModule extends Noting {}
@OpensWith(MAZE, MazeProxy)
class MazeModule extends Noting {}
@OpensWith(GUILD)
class GuildModule extends Noting {}

beforeEach(() => {
  forgetSingles();
  calls.length = 0;
});
afterEach(() => {
  vi.restoreAllMocks();
});

/** What the modules hear while something happens. */
function told(step: () => void): string {
  calls.length = 0;
  step();
  return calls.join(', ');
}

it('leads the modules through the game in the order of registration', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
  ModuleMgr.Ins.isOpen = () => false;
  expect(told(() => ModuleMgr.init())).toBe('FirstModule load, LastModule load');
  expect(told(() => ModuleMgr.enterGame())).toBe('FirstModule enter, LastModule enter');
  expect(log).toHaveBeenCalledWith('FailingModule failed in onEnterGame', expect.any(Error));
  expect(told(() => ModuleMgr.Ins.updateData())).toBe('FirstModule update, LastModule update');
  expect(told(() => ModuleMgr.Ins.exitGame())).toBe('FirstModule exit, LastModule exit');
  expect(
    told(() => ModuleMgr.init()),
    'the second start of the game',
  ).toBe('');
  FirstModule.Ins.onEnterGame = () => void calls.push('the one instance');
  expect(told(() => ModuleMgr.enterGame())).toContain('the one instance');
});

it('finds registered classes by their names', () => {
  expect(ClassUtils.getClassByName('LastModule')).toBe(LastModule);
  expect(ClassUtils.getClassByName('FailingModule')).toBeUndefined();
  expect([FailingModule, new FailingModule()].map(ClassUtils.getClassName)).toEqual(
    Array(2).fill('FailingModule'),
  );
});

it('a late module is made when its feature opens, a message travels or somebody asks for it, and catches up', () => {
  vi.spyOn(LogMgr, 'logError').mockReturnValue();
  const open = new Set<number>();
  ModuleMgr.Ins.isOpen = (feature) => open.has(feature);
  const late = (step: () => void) => told(step).replaceAll(/(First|Last)Module \w+(, )?/g, '');
  expect(late(() => ModuleMgr.init())).toBe('');
  expect(late(() => single(GuildModule))).toBe('GuildModule load');
  expect(late(() => ModuleMgr.enterGame())).toBe('GuildModule enter');
  open.add(TOWER);
  expect(late(() => ModuleMgr.Ins.openFeatures())).toBe('TowerModule load, TowerModule enter');
  expect(late(() => single(MazeProxy))).toBe('MazeModule load, MazeModule enter');
  expect(late(() => [TowerModule, MazeModule, GuildModule].map(single<object>))).toBe('');
  ModuleMgr.exitGame();
  expect(late(() => ModuleMgr.Ins.openFeatures())).toBe('');
  expect(late(() => ModuleMgr.enterGame())).toBe('GuildModule enter, TowerModule enter, MazeModule enter');
});

it('the code of a store comes when its feature opens, or with the first message for it', async () => {
  vi.spyOn(LogMgr, 'logError').mockReturnValue();
  const open = new Set<number>();
  ModuleMgr.Ins.isOpen = (feature) => open.has(feature);
  const asked: string[] = [];
  storeComesLate(POND, [POND_NEWS], async () => {
    asked.push('pond');
    @OpensWith(POND)
    class PondModule extends Noting {}
    return PondModule;
  });
  storeComesLate(MINE, [MINE_NEWS], async () => asked.push('mine'));
  ModuleMgr.init();
  ModuleMgr.enterGame();
  expect(asked).toEqual([]);
  open.add(POND);
  calls.length = 0;
  ModuleMgr.Ins.openFeatures();
  await ModuleMgr.Ins.loadStoresFor(POND_NEWS);
  expect(calls).toEqual(['PondModule load', 'PondModule enter']);
  await ModuleMgr.Ins.loadStoresFor(MINE_NEWS);
  expect(asked).toEqual(['pond', 'mine']);
});
