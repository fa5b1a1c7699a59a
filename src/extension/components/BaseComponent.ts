import type { EventTouch } from '#engine/input/EventTouch';
import { Component } from '#engine/scene/Component';
import { type EventMap, type EventSource, Hearing } from '#runtime/Hearing';
import type { EventKey } from '#runtime/Listener';
import { LogMgr } from '#runtime/LogMgr';
import type { Timers } from '#runtime/Timers';
import { BtnEventType, type Tappable } from './BtnEventType';
import { type PartSpec, type Parts, WantedParts } from './parts';

/** Base of cells and widgets. */
export class BaseComponent extends Component {
  private wantedParts: WantedParts | undefined;
  private heardWhileShown: Hearing | undefined;
  private heardUntilDestroyed: Hearing | undefined;

  /**
   * Declares the nodes and components of the prefab that the code uses, by node name:
   * `ui = this.parts({ lb_name: Label });` They are set once the prefab is built, at the latest in `onLoad`.
   */
  protected parts<S extends PartSpec>(spec: S): Parts<S> {
    this.wantedParts ??= new WantedParts();
    return this.wantedParts.add(spec);
  }

  /** Like `parts`, for nodes that some prefabs don't have. */
  protected optionalParts<S extends PartSpec>(spec: S): Partial<Parts<S>> {
    this.wantedParts ??= new WantedParts();
    return this.wantedParts.add(spec, true);
  }

  /** Calls a method at each tap on a button, as long as `hear` listens. */
  protected onTap(button: Tappable, act: (touch: EventTouch) => void): void {
    this.hear(button, BtnEventType.OnTouchTap, act);
  }

  /** Listens to an event: if called in `onLoad`, until the component is destroyed, later only until it is hidden. */
  protected hear<E extends EventMap<E>, K extends keyof E & EventKey>(
    source: EventSource<E>,
    event: K,
    handler: (...values: E[K]) => void,
  ): void {
    let hearing = this.enabledInHierarchy ? this.heardWhileShown : this.heardUntilDestroyed;
    if (!hearing) {
      hearing = new Hearing(this);
      if (this.enabledInHierarchy) this.heardWhileShown = hearing;
      else this.heardUntilDestroyed = hearing;
    }
    hearing.hear(source, event, handler);
  }

  /** The component's timers, which end when it is hidden. */
  protected get timers(): Timers {
    this.heardWhileShown ??= new Hearing(this);
    return this.heardWhileShown.timers;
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
    if (!live) this.heardWhileShown?.end();
  }

  override retire(): void {
    super.retire();
    this.heardUntilDestroyed?.end();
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
