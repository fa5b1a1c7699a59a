import { LayoutType } from '#engine/layout/Layout';
import type { NodeSpec } from '#engine/prefab/build';
import { group } from './picture';
import { type Place, type Side, sides } from './place';

export interface RowOptions extends Place, Pick<NodeSpec, 'parts'> {
  gap?: number;
  /** Where the parts stand when there is room to spare. */
  justify?: Side;
  /** The row or column is as large as its content. */
  hugs?: boolean;
}

/** Parts side by side that close up when one is hidden. */
export function row(name: string, options: RowOptions, children: NodeSpec['children']): NodeSpec {
  const { gap = 10, justify = 'center', hugs = false, ...place } = options;
  const layout = { type: LayoutType.Horizontal, spacingX: gap, justify: sides[justify], fitContent: hugs };
  return group(name, { ...place, layout }, children);
}

/** Parts one below the other. */
export function column(name: string, options: RowOptions, children: NodeSpec['children']): NodeSpec {
  const { gap = 10, justify = 'start', hugs = false, ...place } = options;
  const layout = { type: LayoutType.Vertical, spacingY: gap, justify: sides[justify], fitContent: hugs };
  return group(name, { ...place, layout }, children);
}
