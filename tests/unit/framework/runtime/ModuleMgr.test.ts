import { afterEach, expect, it, vi } from 'vitest';
import { BaseModule } from '#framework/runtime/BaseModule';
import { ClassUtils, RefClass } from '#framework/runtime/ClassUtils';
import { LogMgr } from '#framework/runtime/LogMgr';
import { ModuleMgr } from '#framework/runtime/ModuleMgr';
import { MVCRegister } from '#framework/runtime/MVCRegister';
import { single } from '#framework/runtime/single';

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

afterEach(() => {
  vi.restoreAllMocks();
});

it('leads the modules through the game in the order of registration', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
  const told = (step: () => void) => {
    calls.length = 0;
    step();
    return calls.join(', ');
  };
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
