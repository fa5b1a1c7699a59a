import { TabBarItemComponent } from '#component/ui/tabbar/TabBarItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { picture, skin, text } from '../kit';

export interface TabItemOptions {
  size?: readonly [width: number, height: number];
  fontSize?: number;
  /** Room for a picture above the words. */
  icon?: boolean;
  /** For bookmarks: Chinese words run downwards. */
  upright?: boolean;
  component?: ComponentClass<TabBarItemComponent>;
}

/** Height of the shadow at a tab's lower edge, which isn't part of its face. */
const LIP_HEIGHT = 4;

/** The template of a tab: gold while it is chosen. `tabBar` makes a whole row of them. */
export function tabItem(options: TabItemOptions = {}): NodeSpec {
  const { size = [142, 80], fontSize = 26, icon = false, upright = false } = options;
  const { component = TabBarItemComponent } = options;
  const [width, height] = size;
  const line = fontSize * 1.3;
  // Picture and words share the face, with the same room above, between and below.
  const side = Math.min(width * 0.6, height - LIP_HEIGHT - line - 20);
  // A bookmark's right edge lies behind the panel; the chosen one stands out further.
  const off = skin('background', 'tab_off', upright ? { size: [width - 6, height], x: 3 } : { size });
  const on = skin('foreground', 'tab_on', { size, active: false });
  const image = icon && picture('icon', '', { size: [side, side], y: (height - side) / 2 - 9 });
  // Words that run downwards begin below the red dot.
  const room = height - LIP_HEIGHT - (upright ? 24 : 12);
  const words = text('text', '', {
    size: [width - (upright ? 24 : icon ? 6 : 16), icon ? line : room],
    fontSize,
    color: '#a0703c',
    x: upright ? -6 : 0,
    y: icon ? (line - height) / 2 + LIP_HEIGHT + 5 : LIP_HEIGHT / 2,
  });
  // Keeps a bookmark's red dot clear of the panel.
  const notice: NodeSpec = {
    name: 'noticeNode',
    size: upright ? [width - 20, height] : size,
    x: upright ? -10 : 0,
  };
  const colors = { textColorSelected: '0x6b3a10', textColorNormal: '0xa0703c' };
  return {
    name: 'tabItem',
    size,
    parts: [use(component, { ...colors, upright })],
    children: [off, on, image, words, notice],
  };
}
