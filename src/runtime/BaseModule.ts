import { ClassUtils } from './ClassUtils';
import { type EventMap, type EventSource, Hearing } from './Hearing';
import { type AnyEvents, type EventKey, Listener } from './Listener';

/** The base of feature stores. `ModuleMgr` calls the hooks of those that `MVCRegister` has handed to it. */
export class BaseModule<E extends EventMap<E> = AnyEvents> extends Listener<E> {
  /** What it hears; `ModuleMgr` ends that when the player leaves the game. */
  readonly hearing = new Hearing(this);

  /** The same at every start; keys what the module stores. */
  get moduleName(): string {
    return ClassUtils.getClassName(this);
  }

  /** Hears an event. In `onLoad` that is for good, later until the player leaves the game. */
  protected hear<S extends EventMap<S>, K extends keyof S & EventKey>(
    source: EventSource<S>,
    event: K,
    handler: (...values: S[K]) => void,
  ): void {
    this.hearing.hear(source, event, handler);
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
