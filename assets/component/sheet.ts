import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { skin } from '../kit';

/** Below a home bar too, and the lower corners with it. */
const DEEPER = 160;

/** A sheet that comes up from the lower edge of the window and leaves the rest of it in sight. It is 720 wide. */
export const sheet = (name: string, height: number, children: NodeSpec['children']): NodeSpec => ({
  name,
  size: [720, height],
  widget: { bottom: 0, horizontalCenter: 0 },
  parts: [use(BlockInputEvents)],
  children: [skin('sheetBg', 'panel', { top: 0, left: 0, right: 0, bottom: -DEEPER }), ...(children ?? [])],
});
