import { SDKMgr } from '#core/sdk/SDKMgr';
import { Widget } from '#engine/layout/Widget';
import type { Node } from '#engine/scene/Node';

type Margins = Partial<Pick<Widget, 'top' | 'right'>>;

const defaultMargins: Record<string, Margins> = {
  resourceBar: { right: 20, top: 24 },
  playerInfo: { top: 0 },
  node_reward: { top: 56 },
  bg_add: { top: -15 },
  top: { top: 80 },
  btn_layer: { top: 0 },
};
/** Margins beside the menu that mini-game hosts show at the upper right. */
const miniGameMargins: Record<string, Margins> = {
  ...defaultMargins,
  resourceBar: { right: 320, top: 4 },
  playerInfo: { top: -20 },
  node_reward: { top: 10 },
};

/** Places the parts at the upper edge so that the host's own menu doesn't cover them. */
export function placeForHost(root: Node): void {
  const { hasHostMenu } = SDKMgr.Ins;
  for (const [name, margins] of Object.entries(hasHostMenu ? miniGameMargins : defaultMargins)) {
    const widget = root.find(name)?.getComponent(Widget);
    if (widget) Object.assign(widget, margins);
  }
  const counter = root.find('bg_add');
  if (counter) counter.x = hasHostMenu ? 40 : 85;
}
