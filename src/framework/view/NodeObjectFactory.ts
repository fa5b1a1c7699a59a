import type { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { single } from '#framework/runtime/single';

/** Kinds of node that come and go in numbers. */
export enum NodeObjectType {
  ItemStartObj = 'ItemStartObj',
  BattleHeroObj = 'BattleHeroObj',
  BattleHpLine = 'BattleHpLine',
}

interface Pooled {
  impl?(): void;
  recover?(): void;
}

/** Keeps nodes for their next use. Who gets none makes one. */
export class NodeObjectFactory {
  static get Ins(): NodeObjectFactory {
    return single(NodeObjectFactory);
  }

  private readonly kept = new Map<string, Node[]>();

  get(kind: string): Node | undefined {
    const node = this.kept.get(kind)?.pop();
    if (node) for (const component of node.components) (component as Component & Pooled).impl?.();
    return node;
  }

  put(kind: string, node: Node): void {
    const nodes = this.kept.get(kind) ?? [];
    this.kept.set(kind, nodes);
    if (!node.isValid || nodes.includes(node)) return;
    node.removeFromParent();
    for (const component of node.components) (component as Component & Pooled).recover?.();
    nodes.push(node);
  }

  /** Destroys what is kept. */
  clear(): void {
    for (const nodes of this.kept.values()) for (const node of nodes) node.destroy();
    this.kept.clear();
  }
}
