import type { Component, ComponentClass, ComponentKey } from '#engine/scene/Component';
import { Node } from '#engine/scene/Node';
import { ClassUtils } from '#framework/runtime/ClassUtils';
import { Listener } from '#framework/runtime/Listener';

type PartKind = typeof Node | (abstract new () => Component);

/** The parts of a screen that its code works with, by node name. */
export type PartSpec = Record<string, PartKind>;
export type Parts<S extends PartSpec> = { readonly [K in keyof S]: InstanceType<S[K]> };

/** Something that stands on a tree of nodes and finds its parts there by name. */
export class ResBase extends Listener {
  root!: Node;
  private wanted: { spec: PartSpec; found: Record<string, unknown> }[] = [];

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
    const found: Record<string, unknown> = {};
    this.wanted.push({ spec, found });
    return found as Parts<S>;
  }

  /** Finds the parts below the root. What is missing is reported together, with the place where it was looked for. */
  protected bindParts(root: Node, place: string): void {
    this.root = root;
    const missing: string[] = [];
    for (const { spec, found } of this.wanted) {
      for (const [name, kind] of Object.entries(spec)) {
        const node = this.getNode(name);
        found[name] = (kind as unknown) === Node ? node : node?.getComponent(kind as ComponentClass);
        if (!found[name]) missing.push(`${name}: ${node ? `the node has no ${kind.name}` : 'no such node'}`);
      }
    }
    if (missing.length) {
      this.logError(`${ClassUtils.getClassName(this)} misses parts ${place}:\n  ${missing.join('\n  ')}`);
    }
  }
}
