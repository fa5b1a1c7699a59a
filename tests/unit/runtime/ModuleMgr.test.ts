import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BaseModule } from '#runtime/BaseModule';
import { ClassUtils, RefClass } from '#runtime/ClassUtils';
import { LogMgr } from '#runtime/LogMgr';
import { storeComesLate } from '#runtime/lateStores';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { MVCRegister, OpensWith } from '#runtime/MVCRegister';
import { forgetSingles, single } from '#runtime/single';

const calls: string[] = [];

class LoggingModule extends BaseModule {
  override onLoad = () => void calls.push(`${this.moduleName} load`);
  override onEnterGame = () => void calls.push(`${this.moduleName} enter`);
  override onUpdateData = () => void calls.push(`${this.moduleName} update`);
  override onExitGame = () => void calls.push(`${this.moduleName} exit`);
}

@MVCRegister
class FirstModule extends LoggingModule {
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
class LastModule extends LoggingModule {}

class MazeProxy {}
/** Feature ids. */
const [TOWER, MAZE, GUILD, POND, MINE] = [1, 2, 3, 4, 5];
/** Ids of protocol modules. */
const [POND_PROTOCOL, MINE_PROTOCOL] = [84, 118];

@OpensWith(TOWER)
class TowerModule extends LoggingModule {}
@OpensWith(MAZE, MazeProxy)
class MazeModule extends LoggingModule {}
@OpensWith(GUILD)
class GuildModule extends LoggingModule {}

beforeEach(() => {
  forgetSingles();
  calls.length = 0;
});
afterEach(() => {
  vi.restoreAllMocks();
});

/** Runs a step and returns the hooks that it calls on the modules. */
function callsDuring(step: () => void): string {
  calls.length = 0;
  step();
  return calls.join(', ');
}

it('calls the hooks of the modules in the order of registration', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
  ModuleMgr.Ins.isOpen = () => false;
  expect(callsDuring(() => ModuleMgr.init())).toBe('FirstModule load, LastModule load');
  expect(callsDuring(() => ModuleMgr.enterGame())).toBe('FirstModule enter, LastModule enter');
  expect(log).toHaveBeenCalledWith('FailingModule failed in onEnterGame', expect.any(Error));
  expect(callsDuring(() => ModuleMgr.Ins.updateData())).toBe('FirstModule update, LastModule update');
  expect(callsDuring(() => ModuleMgr.Ins.exitGame())).toBe('FirstModule exit, LastModule exit');
  expect(
    callsDuring(() => ModuleMgr.init()),
    'the second start of the game',
  ).toBe('');
  FirstModule.Ins.onEnterGame = () => void calls.push('the one instance');
  expect(callsDuring(() => ModuleMgr.enterGame())).toContain('the one instance');
});

it('finds registered classes by their names', () => {
  expect(ClassUtils.getClassByName('LastModule')).toBe(LastModule);
  expect(ClassUtils.getClassByName('FailingModule')).toBeUndefined();
  expect([FailingModule, new FailingModule()].map(ClassUtils.getClassName)).toEqual(
    Array(2).fill('FailingModule'),
  );
});

it('a late module is created when its feature opens or when it or its proxy is used, and gets the hooks it missed', () => {
  vi.spyOn(LogMgr, 'logError').mockReturnValue();
  const open = new Set<number>();
  ModuleMgr.Ins.isOpen = (feature) => open.has(feature);
  const lateCalls = (step: () => void) => callsDuring(step).replaceAll(/(First|Last)Module \w+(, )?/g, '');
  expect(lateCalls(() => ModuleMgr.init())).toBe('');
  expect(lateCalls(() => single(GuildModule))).toBe('GuildModule load');
  expect(lateCalls(() => ModuleMgr.enterGame())).toBe('GuildModule enter');
  open.add(TOWER);
  expect(lateCalls(() => ModuleMgr.Ins.openFeatures())).toBe('TowerModule load, TowerModule enter');
  expect(lateCalls(() => single(MazeProxy))).toBe('MazeModule load, MazeModule enter');
  expect(lateCalls(() => [TowerModule, MazeModule, GuildModule].map(single<object>))).toBe('');
  ModuleMgr.exitGame();
  expect(lateCalls(() => ModuleMgr.Ins.openFeatures())).toBe('');
  expect(lateCalls(() => ModuleMgr.enterGame())).toBe(
    'GuildModule enter, TowerModule enter, MazeModule enter',
  );
});

it('the code of a store is loaded when its feature opens, or at the first message for it', async () => {
  vi.spyOn(LogMgr, 'logError').mockReturnValue();
  const open = new Set<number>();
  ModuleMgr.Ins.isOpen = (feature) => open.has(feature);
  const loaded: string[] = [];
  storeComesLate(POND, [POND_PROTOCOL], async () => {
    loaded.push('pond');
    @OpensWith(POND)
    class PondModule extends LoggingModule {}
    return PondModule;
  });
  storeComesLate(MINE, [MINE_PROTOCOL], async () => loaded.push('mine'));
  ModuleMgr.init();
  ModuleMgr.enterGame();
  expect(loaded).toEqual([]);
  open.add(POND);
  calls.length = 0;
  ModuleMgr.Ins.openFeatures();
  await ModuleMgr.Ins.loadStoresFor(POND_PROTOCOL);
  expect(calls).toEqual(['PondModule load', 'PondModule enter']);
  await ModuleMgr.Ins.loadStoresFor(MINE_PROTOCOL);
  expect(loaded).toEqual(['pond', 'mine']);
});
