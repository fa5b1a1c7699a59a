import { EvenTabBarComponent } from '#component/ui/tabbar/EvenTabBarComponent';
import type { TabBarItemComponent } from '#component/ui/tabbar/TabBarItemComponent';
import type { NodeSpec } from '#engine/prefab/build';
import type { ComponentClass } from '#engine/scene/Component';
import { centred, GAP, INNER, type Place, share, tabs } from '../kit';
import { tabItem } from './tabItem';

export interface TabBarOptions extends Place {
  /** Shows a picture above each word. The bar is then 96 high in place of 80. */
  icon?: boolean;
  /** Smaller for narrow tabs, whose words would take two lines. */
  fontSize?: number;
  component?: ComponentClass<TabBarItemComponent>;
}

/**
 * Tabs that fill a row of 608, or the width in `size`, all in one type size. Its code calls `setData` of the
 * `TabBarComponent`.
 */
export function tabBar(name: string, count: number, options: TabBarOptions = {}): NodeSpec {
  const { icon = false, fontSize = icon ? 22 : 28, component, ...place } = options;
  const width = place.size?.[0] ?? INNER;
  const height = icon ? 96 : 80;
  const cell = tabItem({ size: [share(count, width), height], fontSize, icon, component });
  return tabs(name, { ...centred(place), size: [width, height], gap: GAP }, cell, EvenTabBarComponent);
}

const BOOKMARK: readonly [width: number, height: number] = [80, 156];

/** Tabs at a panel's left edge: `fullPanel(name, title, children, { side: bookmarks('tabbar') })` */
export function bookmarks(name: string, place: Place = {}): NodeSpec {
  const cell = tabItem({ size: BOOKMARK, upright: true });
  const size = [BOOKMARK[0], 5 * 167] as const;
  const bar = tabs(
    name,
    { top: 142, left: -10, size, gap: 11, vertical: true, ...place },
    cell,
    EvenTabBarComponent,
  );
  return { ...bar, layout: { ...bar.layout, justify: 1 } };
}
