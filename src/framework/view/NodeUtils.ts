import { type Margin, Widget } from '#engine/layout/Widget';
import type { Node } from '#engine/scene/Node';

export class NodeUtils {
  /** Keeps a node at these distances from its parent's edges; a side that is left out is free. */
  static addWidget(node: Node, top?: Margin, bottom?: Margin, left?: Margin, right?: Margin): Widget {
    return node.addComponent(Widget, { top, bottom, left, right });
  }
}
