import type { Component } from './Component';
import type { Node } from './Node';

/** A component that wants to hear when its node is used again and when it is put back. */
interface Pooled {
  impl?(): void;
  recover?(): void;
}

/** Keeps nodes for their next use. */
export class NodePool {
  private readonly nodes: Node[] = [];

  /** Nothing when there is none; the caller then makes one. */
  get(): Node | undefined {
    const node = this.nodes.pop();
    if (node) for (const component of node.components) (component as Component & Pooled).impl?.();
    return node;
  }

  /** Takes the node off its parent. One that is here already, or destroyed, changes nothing. */
  put(node: Node): void {
    if (!node.isValid || this.nodes.includes(node)) return;
    node.removeFromParent();
    for (const component of node.components) (component as Component & Pooled).recover?.();
    this.nodes.push(node);
  }

  /** Destroys what is kept. */
  clear(): void {
    for (const node of this.nodes.splice(0)) node.destroy();
  }
}
