import type { EventMap } from './Hearing';
import { LogMgr } from './LogMgr';

/** An event is a member of its source's own event table. 0 is a valid event. */
export type EventKey = number | string;

/**
 * Receives the source and the array of the dispatched values, which a handler can destructure:
 * `onReward(_: TaskModule, [code]: [number])`.
 */
export type EventHandler = { handle(source: unknown, values: unknown[]): void }['handle'];

interface Entry {
  handler: EventHandler;
  owner: unknown;
  removed: boolean;
}

/** The events of a source that doesn't declare their arguments. */
export type AnyEvents = Record<EventKey, unknown[]>;

/**
 * An event source: the base of managers, modules and proxies. `class TaskModule extends BaseModule<TaskEvents>`
 * declares the arguments of its events, which the compiler then checks in dispatches and handlers.
 */
export class Listener<E extends EventMap<E> = AnyEvents> {
  /** Never set; gives the handlers their types. */
  declare readonly eventTypes: E;
  private readonly entries = new Map<EventKey, Entry[]>();

  /** The same event, handler and owner are added only once. */
  addListener(event: EventKey, handler: EventHandler, owner?: unknown): void {
    const list = this.entries.get(event);
    if (!list) this.entries.set(event, [{ handler, owner, removed: false }]);
    else if (!list.some((e) => e.handler === handler && e.owner === owner)) {
      // A running dispatch still iterates over the old list, so a change makes a new one.
      this.entries.set(event, [...list, { handler, owner, removed: false }]);
    }
  }

  removeListener(event: EventKey, handler: EventHandler, owner?: unknown): void {
    const list = this.entries.get(event);
    const entry = list?.find((e) => e.handler === handler && e.owner === owner);
    if (!list || !entry) return;
    entry.removed = true;
    if (list.length === 1) this.entries.delete(event);
    else
      this.entries.set(
        event,
        list.filter((e) => e !== entry),
      );
  }

  hasListener(event: EventKey, handler?: EventHandler, owner?: unknown): boolean {
    const list = this.entries.get(event);
    if (!list) return false;
    return handler === undefined || list.some((e) => e.handler === handler && e.owner === owner);
  }

  /** Removes all listeners of all owners. */
  clearListeners(): void {
    for (const list of this.entries.values()) for (const entry of list) entry.removed = true;
    this.entries.clear();
  }

  /**
   * Calls the handlers at once, in the order in which they were added. One that is removed meanwhile is skipped, one
   * that is added meanwhile is called from the next dispatch on, and an error in one stops no other.
   */
  dispatchEvent<K extends keyof E & EventKey>(event: K, ...values: E[K]): void {
    this.dispatchFrom(this, event, values);
  }

  /** Dispatches in the name of another source, for classes that can't derive from this one. */
  dispatchFrom(source: object, event: EventKey, values: unknown[]): void {
    const list = this.entries.get(event);
    if (!list) return;
    for (const entry of list) {
      if (entry.removed) continue;
      try {
        this.callHandler(entry.handler, entry.owner, source, values);
      } catch (error) {
        LogMgr.logError(`A listener of ${source.constructor.name} failed on event ${event}`, error);
      }
    }
  }

  protected callHandler(handler: EventHandler, owner: unknown, source: object, values: unknown[]): void {
    handler.call(owner, source, values);
  }

  log(...values: unknown[]): void {
    LogMgr.log(...values);
  }

  logWarning(...values: unknown[]): void {
    LogMgr.logWarning(...values);
  }

  logError(...values: unknown[]): void {
    LogMgr.logError(...values);
  }
}
