import type { BaseModule } from './BaseModule';
import { ClassUtils, type Maker } from './ClassUtils';
import { LogMgr } from './LogMgr';
import { single } from './single';

/** A feature store, whatever its events. */
export type Store = Pick<BaseModule, Hook | 'hearing'>;

/** In the order of registration. Modules register while files load, before any manager is made. */
const registered = new Set<Maker<Store>>();

type Hook = 'onLoad' | 'onEnterGame' | 'onUpdateData' | 'onExitGame';

/** Leads the feature stores through the life of the game. */
export class ModuleMgr {
  static get Ins(): ModuleMgr {
    return single(ModuleMgr);
  }

  private readonly loaded = new Set<Maker<Store>>();

  /** Every store that there is, by its class name. */
  static get stores(): Record<string, Maker<Store>> {
    return Object.fromEntries([...registered].map((type) => [ClassUtils.getClassName(type), type]));
  }

  static register(type: Maker<Store>): void {
    registered.add(type);
  }

  static init(): void {
    ModuleMgr.Ins.init();
  }

  static enterGame(): void {
    ModuleMgr.Ins.enterGame();
  }

  static updateData(): void {
    ModuleMgr.Ins.updateData();
  }

  static exitGame(): void {
    ModuleMgr.Ins.exitGame();
  }

  /** Makes the modules. Called at every start of a game; a module loads once. */
  init(): void {
    for (const type of registered) {
      if (this.loaded.has(type)) continue;
      this.loaded.add(type);
      this.call(type, 'onLoad');
      single(type).hearing.keep();
    }
  }

  enterGame(): void {
    for (const type of registered) this.call(type, 'onEnterGame');
  }

  updateData(): void {
    for (const type of registered) this.call(type, 'onUpdateData');
  }

  exitGame(): void {
    for (const type of registered) {
      this.call(type, 'onExitGame');
      single(type).hearing.end();
    }
  }

  /** An error in one module stops no other. */
  private call(type: Maker<Store>, hook: Hook): void {
    try {
      single(type)[hook]();
    } catch (error) {
      LogMgr.logError(`${ClassUtils.getClassName(type)} failed in ${hook}`, error);
    }
  }
}
