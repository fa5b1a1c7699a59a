import { TabBarItemComponent } from '#component/ui/tabbar/TabBarItemComponent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { picture, skin, text } from '../kit';

export interface TabItemOptions {
  size?: readonly [width: number, height: number];
  fontSize?: number;
  /** Room for a picture: above the words, or alone when an entry has none. */
  icon?: boolean;
  component?: ComponentClass<TabBarItemComponent>;
}

/** The template of a tab: gold while it is chosen. `tabs('tabbar', { size: [640, 72] }, tabItem())` */
export function tabItem(options: TabItemOptions = {}): NodeSpec {
  const { size = [142, 72], fontSize = 26, icon = false, component = TabBarItemComponent } = options;
  const [width, height] = size;
  const side = Math.min(width, height) * 0.6;
  const off = skin('background', 'tab_off', { size });
  const on = skin('foreground', 'tab_on', { size, active: false });
  const image = icon && picture('icon', '', { size: [side, side], y: height * 0.12 });
  const words = text('text', '', {
    ...{ size: [width - 20, fontSize * 1.4], fontSize, color: '#a0703c' },
    y: icon ? fontSize * 0.9 - height / 2 : 2,
  });
  const notice: NodeSpec = { name: 'noticeNode', size };
  const settings: Partial<TabBarItemComponent> = {
    ...{ backgroundSprite: link(off, GameSprite), foregroundSprite: link(on, GameSprite) },
    ...{ textLabel: link(words, Label), noticeParent: link(notice) },
    ...{ textColorSelected: '0x6b3a10', textColorNormal: '0xa0703c' },
  };
  if (image) settings.iconSprite = link(image, GameSprite);
  return {
    name: 'tabItem',
    size,
    parts: [use(component, settings)],
    children: [off, on, image, words, notice],
  };
}
