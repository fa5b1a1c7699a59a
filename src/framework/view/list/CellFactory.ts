import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { copyNode } from '#engine/prefab/copyNode';
import type { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { type Cell, type CellClass, cellOf } from './Cell';

/** Creates the cells of a list from its template. */
export class CellFactory {
  type: CellClass | undefined;
  private template: Node | undefined;
  private hasMade = false;

  /** `spec` describes the cells if no template node will be set. */
  constructor(private readonly spec?: NodeSpec) {}

  /** The template node. Changes to it affect the cells that are created afterwards. */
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

  /** Width and height of a cell, including its scale. */
  get size(): readonly [number, number] {
    const { template, spec } = this;
    if (template)
      return [template.width * Math.abs(template.scaleX), template.height * Math.abs(template.scaleY)];
    const [width, height] = spec?.size ?? [0, 0];
    const scale = spec?.scale ?? 1;
    return typeof scale === 'number'
      ? [width * scale, height * scale]
      : [width * scale[0], height * scale[1]];
  }

  /** A copy for another list, with a template node of its own. */
  copy(): CellFactory {
    const copy = new CellFactory(this.spec);
    copy.type = this.type;
    copy.template = this.template && copyNode(this.template);
    return copy;
  }

  /** Must be called before a list shows rows: removes the cells that a cloned list has copied from its original. */
  begin(holder: Node): void {
    if (this.hasMade) return;
    this.hasMade = true;
    for (const child of [...holder.children]) if (child.isMade) child.destroy();
  }

  make(holder: Node): Node {
    const node = this.template ? copyNode(this.template) : this.spec ? buildNode(this.spec) : undefined;
    if (!node) throw new Error(`The list "${holder.name}" has no template for its cells`);
    node.isMade = true;
    node.active = true;
    return holder.addChild(node);
  }

  cell(node: Node): (Component & Cell) | undefined {
    return cellOf(node, this.type);
  }

  destroy(): void {
    this.template?.destroy();
    this.template = undefined;
  }
}
