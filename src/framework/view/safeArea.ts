import { engine } from '#engine/Engine';
import { Widget } from '#engine/layout/Widget';
import { type Node, NodeEvent } from '#engine/scene/Node';

/** Heights that notches and system bars take at the top and bottom of the window, in design units. */
export function windowInsets(): { readonly top: number; readonly bottom: number } {
  const { safeArea, canvasSize } = engine.screen;
  return { top: canvasSize.height - safeArea.y - safeArea.height, bottom: safeArea.y };
}

/** Nodes that were passed to `keepInSafeArea` before. */
const adjusted = new WeakSet<Node>();

/**
 * Moves the parts at the top and bottom of a screen inwards, so that notches and system bars don't cover them. Follows
 * later changes of the window. Panels in the middle of the window stay unchanged. One call for each node is enough.
 */
export function keepInSafeArea(root: Node, leaveTop = false, leaveBottom = false): void {
  const edges = root.getComponent(Widget);
  const hangsAt = {
    top: !leaveTop && edges?.top !== undefined,
    bottom: !leaveBottom && edges?.bottom !== undefined,
  };
  if (adjusted.has(root) || (!hangsAt.top && !hangsAt.bottom)) return;
  adjusted.add(root);
  const widgets = root.children.flatMap((child) => child.getComponent(Widget) ?? []);
  // Parts that cover the whole height are backgrounds, which stay in place.
  const parts = widgets.filter(({ top, bottom }) => top !== 0 || bottom !== 0);
  const moved = { top: 0, bottom: 0 };
  const update = () => {
    const insets = windowInsets();
    for (const side of ['top', 'bottom'] as const) {
      const change = hangsAt[side] ? insets[side] - moved[side] : 0;
      if (!change) continue;
      moved[side] += change;
      for (const part of parts) {
        const margin = part[side];
        if (typeof margin === 'number') part[side] = margin + change;
      }
    }
  };
  update();
  root.on(NodeEvent.SizeChanged, update);
}
