import { ClassUtils } from './ClassUtils';
import { Listener } from './Listener';

/** The base of feature stores. `ModuleMgr` calls the hooks of those that `MVCRegister` has handed to it. */
export class BaseModule extends Listener {
  /** The same at every start; keys what the module stores. */
  get moduleName(): string {
    return ClassUtils.getClassName(this);
  }

  /** Once, when the module manager starts. No player may be logged in yet. */
  onLoad(): void {}

  /** At each entry into the game. The player's record is there; other stores may still be empty. */
  onEnterGame(): void {}

  /** On a new game day and after every reconnect. */
  onUpdateData(): void {}

  /** At restart: undoes what `onEnterGame` did. */
  onExitGame(): void {}

  /** The module's own stored record; the module itself calls these. */
  loadCacheData(): void {}

  saveCacheData(): void {}

  clearCacheData(): void {}
}
