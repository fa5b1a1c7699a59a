import type { Component } from './Component';
import type { Node } from './Node';

/** Optional hooks of a component: `impl` when its node is used again, `recover` when it is put back. */
interface Pooled {
  impl?(): void;
  recover?(): void;
}

/** Keeps nodes for their next use. */
export class NodePool {
  private readonly nodes: Node[] = [];

  /** A pooled node, or undefined when there is none. */
  get(): Node | undefined {
    const node = this.nodes.pop();
    if (node) for (const component of node.components) (component as Component & Pooled).impl?.();
    return node;
  }

  /** Takes a node from its parent into the pool. Ignores nodes that are in it already or destroyed. */
  put(node: Node): void {
    if (!node.isValid || this.nodes.includes(node)) return;
    node.removeFromParent();
    for (const component of node.components) (component as Component & Pooled).recover?.();
    this.nodes.push(node);
  }

  /** Destroys the pooled nodes. */
  clear(): void {
    for (const node of this.nodes.splice(0)) node.destroy();
  }
}
