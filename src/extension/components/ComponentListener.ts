import { type EventHandler, type EventKey, Listener } from '#framework/runtime/Listener';
import { BaseComponent } from './BaseComponent';

/** A component that is an event source: its listeners get the component and the array of values. */
export class ComponentListener extends BaseComponent {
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

  dispatchEvent(event: EventKey, ...values: unknown[]): void {
    this.source.dispatchFrom(this, event, values);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.source.clearListeners();
  }
}
