import type { Component, ComponentKey } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { type PartSpec, type Parts, WantedParts } from '#extension/components/parts';
import { ClassUtils } from '#runtime/ClassUtils';
import { type EventMap, type EventSource, Hearing } from '#runtime/Hearing';
import { type EventKey, Listener } from '#runtime/Listener';

/** Something that stands on a tree of nodes and finds its parts there by name. */
export class ResBase extends Listener {
  root!: Node;
  /** What it hears; whoever shows it ends that when it closes. */
  readonly hearing = new Hearing(this);
  private readonly wanted = new WantedParts();

  /** The first node of that name below the root, at any depth. */
  getNode(name: string): Node | undefined {
    return this.root?.name === name ? this.root : this.root?.find(name);
  }

  getComponent<T extends Component>(name: string, type: ComponentKey<T>): T | undefined {
    return this.getNode(name)?.getComponent(type);
  }

  /** The element of that node name, for the tutorial. */
  getElm(name: string): Node | undefined {
    return this.getNode(name);
  }

  /**
   * Says once which parts the screen needs and of which kinds:
   * `ui = this.parts({ title: Label, list: ScrollerListComponent, box: Node });`
   * They are there from `init` on.
   */
  protected parts<S extends PartSpec>(spec: S): Parts<S> {
    return this.wanted.add(spec);
  }

  /** Hears an event until the screen closes: `this.hear(this.ui.btn_ok, BtnEventType.OnTouchTap, this.onOk);` */
  protected hear<E extends EventMap<E>, K extends keyof E & EventKey>(
    source: EventSource<E>,
    event: K,
    handler: (...values: E[K]) => void,
  ): void {
    this.hearing.hear(source, event, handler);
  }

  /** Finds the parts below the root. What is missing is reported together, with the place where it was looked for. */
  protected bindParts(root: Node, place: string): void {
    this.root = root;
    const missing = this.wanted.find(root);
    if (missing.length) {
      this.logError(`${ClassUtils.getClassName(this)} misses parts ${place}:\n  ${missing.join('\n  ')}`);
    }
  }
}
