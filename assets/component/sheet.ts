import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { skin } from '../kit';

/** Height of the ground below the window's edge: fills the area of a phone's home bar, and hides the round corners. */
const HIDDEN_HEIGHT = 160;

/** A sheet that comes up from the lower edge of the window and leaves the rest of it in sight. It is 720 wide. */
export const sheet = (name: string, height: number, children: NodeSpec['children']): NodeSpec => ({
  name,
  size: [720, height],
  widget: { bottom: 0, horizontalCenter: 0 },
  parts: [use(BlockInputEvents)],
  children: [
    skin('sheetBg', 'panel', { top: 0, left: 0, right: 0, bottom: -HIDDEN_HEIGHT }),
    ...(children ?? []),
  ],
});
