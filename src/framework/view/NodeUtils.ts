import { type Margin, Widget } from '#engine/layout/Widget';
import type { Vec4 } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';

export class NodeUtils {
  /** Keeps a node at the given distances from its parent's edges; omitted sides are free. */
  static addWidget(node: Node, top?: Margin, bottom?: Margin, left?: Margin, right?: Margin): Widget {
    return node.addComponent(Widget, { top, bottom, left, right });
  }

  /** World position (x, y) and size (z, w) of a tapped node, for the details that open beside it. */
  static placeOf(node: Node): Vec4 {
    const { x, y } = node.toWorld();
    return { x, y, z: node.width, w: node.height };
  }
}
