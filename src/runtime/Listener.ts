import type { EventMap } from './Hearing';
import { LogMgr } from './LogMgr';

/** An event is a member of its source's own event table. 0 is a valid event. */
export type EventKey = number | string;

/**
 * Gets the source and the array of the dispatched values. A handler names what it takes:
 * `onReward(_: TaskModule, [code]: [number])`.
 */
export type EventHandler = { handle(source: unknown, values: unknown[]): void }['handle'];

interface Entry {
  handler: EventHandler;
  owner: unknown;
  removed: boolean;
}

/** Of a source that hasn't said what its events carry. */
export type AnyEvents = Record<EventKey, unknown[]>;

/**
 * An event source: the base of managers, modules and proxies. `class TaskModule extends BaseModule<TaskEvents>` says
 * what each event carries; whoever dispatches or hears it otherwise doesn't compile.
 */
export class Listener<E extends EventMap<E> = AnyEvents> {
  /** Never set. */
  declare readonly eventTypes: E;
  private readonly entries = new Map<EventKey, Entry[]>();

  /** The same event, handler and owner count once, however often they are added. */
  addListener(event: EventKey, handler: EventHandler, owner?: unknown): void {
    const list = this.entries.get(event);
    if (!list) this.entries.set(event, [{ handler, owner, removed: false }]);
    else if (!list.some((e) => e.handler === handler && e.owner === owner)) {
      // Dispatches walk the list that they found, so a changed list is always a new one.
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

  /** Drops every listener, whoever added it. */
  clearListeners(): void {
    for (const list of this.entries.values()) for (const entry of list) entry.removed = true;
    this.entries.clear();
  }

  /**
   * Calls the handlers at once, in the order in which they were added. One that is removed meanwhile is
   * skipped, one that is added meanwhile hears the next dispatch, and an error in one stops no other.
   */
  dispatchEvent<K extends keyof E & EventKey>(event: K, ...values: E[K]): void {
    this.dispatchFrom(this, event, values);
  }

  /** The same in the name of another source, for classes that cannot derive from this one. */
  dispatchFrom(source: object, event: EventKey, values: unknown[]): void {
    const list = this.entries.get(event);
    if (!list) return;
    for (const entry of list) {
      if (entry.removed) continue;
      try {
        entry.handler.call(entry.owner, source, values);
      } catch (error) {
        LogMgr.logError(`A listener of ${source.constructor.name} failed on event ${event}`, error);
      }
    }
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
