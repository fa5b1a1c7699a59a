import { Component } from '#engine/scene/Component';
import { type EventMap, type EventSource, Hearing } from '#runtime/Hearing';
import type { EventKey } from '#runtime/Listener';
import { LogMgr } from '#runtime/LogMgr';
import { type PartSpec, type Parts, WantedParts } from './parts';

/** Base of cells and widgets. */
export class BaseComponent extends Component {
  private wantedParts: WantedParts | undefined;
  private heardInSight: Hearing | undefined;
  private heardForLife: Hearing | undefined;

  /**
   * Says once which parts below its node the cell needs and of which kinds: `ui = this.parts({ lb_name: Label });`
   * They are there as soon as the cell's prefab stands, and from `onLoad` on in a tree that was made by hand.
   */
  protected parts<S extends PartSpec>(spec: S): Parts<S> {
    this.wantedParts ??= new WantedParts();
    return this.wantedParts.add(spec);
  }

  /** The same for parts that not every prefab has. */
  protected optionalParts<S extends PartSpec>(spec: S): Partial<Parts<S>> {
    this.wantedParts ??= new WantedParts();
    return this.wantedParts.add(spec, true);
  }

  /** Hears an event. Said in `onLoad` it lasts as long as the cell, later until the cell goes out of sight. */
  protected hear<E extends EventMap<E>, K extends keyof E & EventKey>(
    source: EventSource<E>,
    event: K,
    handler: (...values: E[K]) => void,
  ): void {
    let hearing = this.enabledInHierarchy ? this.heardInSight : this.heardForLife;
    if (!hearing) {
      hearing = new Hearing(this);
      if (this.enabledInHierarchy) this.heardInSight = hearing;
      else this.heardForLife = hearing;
    }
    hearing.hear(source, event, handler);
  }

  override onBuilt(): void {
    if (!this.wantedParts?.find(this.node).length) this.wantedParts = undefined;
  }

  override wakeUp(): void {
    const missing = this.wantedParts?.find(this.node);
    this.wantedParts = undefined;
    if (missing?.length) {
      this.logError(
        `${this.constructor.name} misses parts below "${this.node.name}":\n  ${missing.join('\n  ')}`,
      );
    }
    super.wakeUp();
  }

  override setLive(live: boolean): void {
    super.setLive(live);
    if (!live) this.heardInSight?.end();
  }

  override retire(): void {
    super.retire();
    this.heardForLife?.end();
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
