import type { NodeSpec } from '#engine/prefab/build';
import { button, hugPanel, row, share } from '../component';

const WIDTH = 600;
/** Width of a small panel's content. */
export const CONTENT_WIDTH = 536;

/** A question with a button for no and one for yes. `grave`: the red yes button's words, for what can't be undone. */
export function question(name: string, title: string, parts: NodeSpec['children'], grave?: string): NodeSpec {
  const size = [share(2, CONTENT_WIDTH, 16), 84] as const;
  return hugPanel(name, { width: WIDTH, title, gap: 14 }, [
    ...(parts ?? []),
    row('answers', { size: [CONTENT_WIDTH, 96], gap: 16 }, [
      button('cancelBtn', '取消', { size }),
      button('confirmBtn', grave ?? '确定', { size, kind: grave ? 'coral' : 'gold' }),
    ]),
  ]);
}
