import type { NodeSpec } from '#engine/prefab/build';
import { button, hugPanel, row, share } from '../component';

const WIDTH = 600;
/** What stands in it is as wide as this. */
export const ROOM = 536;

/** A question: whoever says no finds that button at the left. `grave`: what a yes says that can't be taken back. */
export function question(name: string, title: string, parts: NodeSpec['children'], grave?: string): NodeSpec {
  const size = [share(2, ROOM, 16), 84] as const;
  return hugPanel(name, { width: WIDTH, title, gap: 14 }, [
    ...(parts ?? []),
    row('answers', { size: [ROOM, 96], gap: 16 }, [
      button('cancelBtn', '取消', { size }),
      button('confirmBtn', grave ?? '确定', { size, kind: grave ? 'coral' : 'gold' }),
    ]),
  ]);
}
