import type { EventHandler, EventKey } from './Listener';
import { Timers } from './Timers';

/** Arguments of each event of a source: `{ [TaskEvent.Claimed]: [task: Task] }`. */
export type EventMap<E> = { [K in keyof E]: unknown[] };

/** A source that calls its listeners with itself and an array of the event's arguments. */
interface TellingSource {
  addListener(event: EventKey, handler: EventHandler, owner?: unknown): void;
  removeListener(event: EventKey, handler: EventHandler, owner?: unknown): void;
}

/** A source that calls its listeners with the event's arguments alone, as nodes do. */
interface EmittingSource {
  on(event: string, handler: (...values: unknown[]) => void, owner?: unknown): void;
  off(event: string, handler?: (...values: unknown[]) => void, owner?: unknown): void;
}

/** Any source of events. `eventTypes` is never set: it gives the handlers their types. */
export type EventSource<E> = { readonly eventTypes: E } & (TellingSource | EmittingSource);

interface Heard {
  /** These three are missing for `onEnd`. */
  readonly source?: object;
  readonly event?: EventKey;
  readonly handler?: object;
  end(): void;
}

/** The listeners and timers of one screen, cell or store, so that all of them can be ended at once. */
export class Hearing {
  readonly timers: Timers;
  private list: Heard[] = [];

  constructor(private readonly owner: object) {
    this.timers = new Timers(owner);
  }

  /** Adds a listener. The same source, event and handler are added only once. */
  hear<E extends EventMap<E>, K extends keyof E & EventKey>(
    source: EventSource<E>,
    event: K,
    handler: (...values: E[K]) => void,
  ): void {
    if (this.list.some((h) => h.source === source && h.event === event && h.handler === handler)) return;
    const { owner } = this;
    let end: () => void;
    if ('addListener' in source) {
      const tell: EventHandler = (_, values) => handler.apply(owner, values as E[K]);
      source.addListener(event, tell, owner);
      end = () => source.removeListener(event, tell, owner);
    } else {
      const tell = (...values: unknown[]) => handler.apply(owner, values as E[K]);
      source.on(String(event), tell, owner);
      end = () => source.off(String(event), tell, owner);
    }
    this.list.push({ source, event, handler, end });
  }

  /** Calls `end` together with the end of the listeners. */
  onEnd(end: () => void): void {
    this.list.push({ end });
  }

  /** Makes the listeners that were added before permanent: `end` no longer removes them. */
  keep(): void {
    this.list = [];
  }

  end(): void {
    const { list } = this;
    this.list = [];
    for (const heard of list) heard.end();
    this.timers.end();
  }
}
