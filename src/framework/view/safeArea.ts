import { engine } from '#engine/Engine';
import { Widget } from '#engine/layout/Widget';
import { type Node, NodeEvent } from '#engine/scene/Node';

/** What notches and system bars take of the window, in design units. */
export function windowInsets(): { readonly top: number; readonly bottom: number } {
  const { safeArea, canvasSize } = engine.screen;
  return { top: canvasSize.height - safeArea.y - safeArea.height, bottom: safeArea.y };
}

const kept = new WeakSet<Node>();

/**
 * Moves what hangs at the top or bottom of a screen in, so that no notch or system bar covers it, also after the device
 * has been turned. A panel in the middle of the window keeps its inside as it is. Once for each node is enough.
 */
export function keepInSafeArea(root: Node, leaveTop = false, leaveBottom = false): void {
  const edges = root.getComponent(Widget);
  const hangsAt = {
    top: !leaveTop && edges?.top !== undefined,
    bottom: !leaveBottom && edges?.bottom !== undefined,
  };
  if (kept.has(root) || (!hangsAt.top && !hangsAt.bottom)) return;
  kept.add(root);
  const widgets = root.children.flatMap((child) => child.getComponent(Widget) ?? []);
  // What covers the whole height is a background and stays.
  const parts = widgets.filter(({ top, bottom }) => top !== 0 || bottom !== 0);
  const moved = { top: 0, bottom: 0 };
  const follow = () => {
    const insets = windowInsets();
    for (const side of ['top', 'bottom'] as const) {
      const way = hangsAt[side] ? insets[side] - moved[side] : 0;
      if (!way) continue;
      moved[side] += way;
      for (const part of parts) {
        const margin = part[side];
        if (typeof margin === 'number') part[side] = margin + way;
      }
    }
  };
  follow();
  root.on(NodeEvent.SizeChanged, follow);
}
