import type { EventMap } from '#runtime/Hearing';
import { type AnyEvents, type EventHandler, type EventKey, Listener } from '#runtime/Listener';
import { BaseComponent } from './BaseComponent';

/** A component that is an event source: its listeners get the component and the array of values. */
export class ComponentListener<E extends EventMap<E> = AnyEvents> extends BaseComponent {
  /** Never set: only tells the compiler which events there are, and their values. */
  declare readonly eventTypes: E;
  private readonly source = new Listener();

  addListener(event: EventKey, handler: EventHandler, owner?: unknown): void {
    this.source.addListener(event, handler, owner);
  }

  removeListener(event: EventKey, handler: EventHandler, owner?: unknown): void {
    this.source.removeListener(event, handler, owner);
  }

  hasListener(event: EventKey, handler?: EventHandler, owner?: unknown): boolean {
    return this.source.hasListener(event, handler, owner);
  }

  clearListeners(): void {
    this.source.clearListeners();
  }

  dispatchEvent<K extends keyof E & EventKey>(event: K, ...values: E[K]): void {
    this.source.dispatchFrom(this, event, values);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.source.clearListeners();
  }
}
