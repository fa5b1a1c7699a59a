import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { copyNode } from '#engine/prefab/copyNode';
import type { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { type Cell, type CellClass, cellOf } from './Cell';

/** Makes the cells of a list from its template. */
export class CellFactory {
  /** How the cells are built. */
  spec: NodeSpec | undefined;
  type: CellClass | undefined;
  private template: Node | undefined;

  /** The template node. Whoever changes it changes the cells made afterwards. */
  get item(): Node | undefined {
    if (!this.template && this.spec) this.template = buildNode(this.spec);
    return this.template;
  }
  set item(value: Node | undefined) {
    this.template = value;
    if (!value) return;
    value.active = false;
    value.removeFromParent();
  }

  make(): Node {
    const node = this.template ? copyNode(this.template) : this.spec ? buildNode(this.spec) : undefined;
    if (!node) throw new Error('A list has no template for its cells');
    node.active = true;
    return node;
  }

  cell(node: Node): (Component & Cell) | undefined {
    return cellOf(node, this.type);
  }

  destroy(): void {
    this.template?.destroy();
    this.template = undefined;
  }
}
