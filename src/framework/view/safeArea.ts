import { engine } from '#engine/Engine';
import { Widget } from '#engine/layout/Widget';
import type { Node } from '#engine/scene/Node';

/**
 * Moves what hangs at the top or bottom of a screen in, so that no notch or system bar covers it. A panel in the
 * middle of the window keeps its inside as it is.
 */
export function keepInSafeArea(root: Node, leaveTop: boolean, leaveBottom: boolean): void {
  const { safeArea, canvasSize } = engine.screen;
  const top = canvasSize.height - safeArea.y - safeArea.height;
  const bottom = safeArea.y;
  const edges = root.getComponent(Widget);
  const movesTop = top > 0 && !leaveTop && edges?.top !== undefined;
  const movesBottom = bottom > 0 && !leaveBottom && edges?.bottom !== undefined;
  if (!movesTop && !movesBottom) return;
  for (const child of root.children) {
    const widget = child.getComponent(Widget);
    if (!widget) continue;
    // What covers the whole height is a background and stays.
    if (widget.top === 0 && widget.bottom === 0) continue;
    if (typeof widget.top === 'number' && movesTop) widget.top += top;
    if (typeof widget.bottom === 'number' && movesBottom) widget.bottom += bottom;
  }
}
