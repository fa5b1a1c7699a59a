import type { EventTouch } from '#engine/input/EventTouch';
import type { Component, ComponentKey } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { BtnEventType, type Tappable } from '#extension/components/BtnEventType';
import { type PartSpec, type Parts, WantedParts } from '#extension/components/parts';
import { ClassUtils } from '#runtime/ClassUtils';
import { type EventMap, type EventSource, Hearing } from '#runtime/Hearing';
import { type EventKey, Listener } from '#runtime/Listener';

/** Base of screens and their parts: works with a tree of nodes, in which it finds nodes and components by name. */
export class ResBase extends Listener {
  root!: Node;
  /** Its event listeners and timers, which end when it closes. */
  readonly hearing = new Hearing(this);
  protected readonly timers = this.hearing.timers;
  private readonly wanted = new WantedParts();

  /** The first node of that name below the root, at any depth. */
  getNode(name: string): Node | undefined {
    return this.root?.name === name ? this.root : this.root?.find(name);
  }

  getComponent<T extends Component>(name: string, type: ComponentKey<T>): T | undefined {
    return this.getNode(name)?.getComponent(type);
  }

  /** The node with that name, for the tutorial to point at. */
  getElm(name: string): Node | undefined {
    return this.getNode(name);
  }

  /**
   * Declares the nodes and components that the screen uses, by node name:
   * `ui = this.parts({ title: Label, list: ScrollerListComponent, box: Node });`
   * They are set before `init`.
   */
  protected parts<S extends PartSpec>(spec: S): Parts<S> {
    return this.wanted.add(spec);
  }

  /** Calls a method at each tap on a button, until the screen closes: `this.onTap(this.ui.btn_ok, this.confirm);` */
  protected onTap(button: Tappable, act: (touch: EventTouch) => void): void {
    this.hear(button, BtnEventType.OnTouchTap, act);
  }

  /** Listens to an event until the screen closes: `this.hear(TaskModule.Ins, TaskEvent.Claimed, this.onClaimed);` */
  protected hear<E extends EventMap<E>, K extends keyof E & EventKey>(
    source: EventSource<E>,
    event: K,
    handler: (...values: E[K]) => void,
  ): void {
    this.hearing.hear(source, event, handler);
  }

  /** Finds the declared parts below the root. Logs all missing ones together; `place` says where they were expected. */
  protected bindParts(root: Node, place: string): void {
    this.root = root;
    const missing = this.wanted.find(root);
    if (missing.length) {
      this.logError(`${ClassUtils.getClassName(this)} misses parts ${place}:\n  ${missing.join('\n  ')}`);
    }
  }
}
