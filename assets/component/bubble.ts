import { HugContent } from '#component/ui/layout/HugContent';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { column, cover, fill, group, skin } from '../kit';

export interface BubbleOptions {
  width: number;
  /** Space above and below the content. */
  top: number;
  bottom: number;
  gap: number;
  /** Node names of the window-wide ground, whose taps close the bubble, and of the bubble itself. */
  names?: readonly [ground: string, bubble: string];
}

/** A screen with a small panel that describes what was tapped. The panel is as high as its visible parts. */
export function bubble(name: string, options: BubbleOptions, parts: NodeSpec['children']): NodeSpec {
  const { width, top, bottom, gap, names = ['touchNode', 'bigBgImg'] } = options;
  const content = column('content', { size: [width - 56, 0], top, hugs: true, gap }, parts);
  return cover(name, [
    group(names[0], fill()),
    skin(names[1], 'panel', {
      size: [width, 360],
      parts: [use(BlockInputEvents), use(HugContent, { content: link(content), extra: top + bottom })],
      children: [content],
    }),
  ]);
}
