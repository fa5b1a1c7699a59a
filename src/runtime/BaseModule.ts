import { ClassUtils } from './ClassUtils';
import { type EventMap, type EventSource, Hearing } from './Hearing';
import { type AnyEvents, type EventKey, Listener } from './Listener';

/** The base of feature stores. `ModuleMgr` calls the hooks of those that `MVCRegister` has handed to it. */
export class BaseModule<E extends EventMap<E> = AnyEvents> extends Listener<E> {
  /** The module's listeners and timers. `ModuleMgr` ends them when the player leaves the game. */
  readonly hearing = new Hearing(this);
  protected readonly timers = this.hearing.timers;

  /** The same at every start, so that it can be the key of the module's stored records. */
  get moduleName(): string {
    return ClassUtils.getClassName(this);
  }

  /** Listens to an event: for good when called in `onLoad`, otherwise until the player leaves the game. */
  protected hear<S extends EventMap<S>, K extends keyof S & EventKey>(
    source: EventSource<S>,
    event: K,
    handler: (...values: S[K]) => void,
  ): void {
    this.hearing.hear(source, event, handler);
  }

  /** Called once, when the module manager starts, possibly before a player is logged in. */
  onLoad(): void {}

  /** Called at each entry into the game. The player's record is loaded; other stores may still be empty. */
  onEnterGame(): void {}

  /** Called on a new game day and after every reconnect. */
  onUpdateData(): void {}

  /** Called at a restart, to undo what `onEnterGame` did. */
  onExitGame(): void {}

  /** The module's own stored record; the module itself calls these. */
  loadCacheData(): void {}

  saveCacheData(): void {}

  clearCacheData(): void {}
}
