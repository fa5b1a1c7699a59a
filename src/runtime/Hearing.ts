import type { EventHandler, EventKey } from './Listener';

/** What each event of a source carries: `{ [TaskEvent.Claimed]: [task: Task] }`. */
export type EventMap<E> = { [K in keyof E]: unknown[] };

/** A source that tells its listeners [source, values]. */
interface TellingSource {
  addListener(event: EventKey, handler: EventHandler, owner?: unknown): void;
  removeListener(event: EventKey, handler: EventHandler, owner?: unknown): void;
}

/** A source whose listeners get the values alone, as nodes do. */
interface EmittingSource {
  on(event: string, handler: (...values: unknown[]) => void, owner?: unknown): void;
  off(event: string, handler?: (...values: unknown[]) => void, owner?: unknown): void;
}

/** Anything that can be heard. `eventTypes` is never set: it gives the handlers their types. */
export type EventSource<E> = { readonly eventTypes: E } & (TellingSource | EmittingSource);

interface Heard {
  readonly source: object;
  readonly event: EventKey;
  readonly handler: object;
  end(): void;
}

/** What one screen, cell or store listens to, so that all of it can end at once. */
export class Hearing {
  private list: Heard[] = [];

  constructor(private readonly owner: object) {}

  /** The same source, event and handler count once. */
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

  /** What was heard until now stays for good. */
  keep(): void {
    this.list = [];
  }

  end(): void {
    const { list } = this;
    this.list = [];
    for (const heard of list) heard.end();
  }
}
