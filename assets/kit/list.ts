import { GrayEffect } from '#engine/effects/GrayEffect';
import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import type { Margin } from '#engine/layout/Widget';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import type { ComponentClass } from '#engine/scene/Component';
import { ScrollView } from '#engine/ui/ScrollView';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { button } from './button';
import { quiet, type } from './look';
import { picture } from './picture';
import { at, centred, fill, GAP, INNER, type Place, type Side, sides } from './place';
import { text } from './text';

/** What a wide list sees beyond its cells. */
const EDGE = 8;

export interface ListOptions extends Place {
  /** One cell; its component takes the record. */
  cell: NodeSpec;
  horizontal?: boolean;
  gap?: number | readonly [x: number, y: number];
  padding?: readonly [top: number, right: number, bottom: number, left: number];
  /** In a high window cells grow up to `tallest`, so that this many lines of them fill the list. */
  grows?: { readonly lines: number; readonly tallest: number };
  /** What stands there while the list has no rows: words, or an `emptyView`. */
  empty?: string | NodeSpec;
}

/** The room between the cells and around them. */
function spaces({ gap = 10, padding = [0, 0, 0, 0] }: Pick<ListOptions, 'gap' | 'padding'>) {
  const [spacingX, spacingY] = typeof gap === 'object' ? gap : [gap, gap];
  const [paddingTop, paddingRight, paddingBottom, paddingLeft] = padding;
  return { spacingX, spacingY, paddingTop, paddingRight, paddingBottom, paddingLeft };
}

export interface EmptyOptions {
  /** Picture of what is missing. */
  icon?: string;
  /** How to get it. */
  hint?: string;
  /** Words of a button that leads there: `emptyGo`. */
  go?: string;
  /** Of the list. In a low one the picture is smaller, or missing. */
  height?: number;
}

/** What an empty list shows in its middle: what is missing, and how to get it. */
export function emptyView(words = '暂无数据', options: EmptyOptions = {}): NodeSpec {
  const { icon = 'icon/magnifying-glass-tilted-left', hint, go, height = 480 } = options;
  const side = Math.min(132, height - 60 - (hint ? 70 : 0) - (go ? 96 : 0));
  const layout = { type: LayoutType.Vertical, justify: LayoutAlign.Center, spacingY: 12 };
  return {
    name: 'emptyView',
    active: false,
    ...at(fill()),
    layout,
    children: [
      side >= 48 &&
        picture('emptyIcon', icon, { size: [side, side], opacity: 170, parts: [use(GrayEffect)] }),
      text('emptyText', words, { size: [480, 40], fontSize: type.large }),
      hint !== undefined && text('emptyHint', hint, { size: [480, 58], fontSize: 22, color: quiet }),
      go !== undefined && button('emptyGo', go, { size: [220, 80], fontSize: type.large }),
    ],
  };
}

/** A list or grid that scrolls and builds only the cells in sight. */
export function list(name: string, options: ListOptions): NodeSpec {
  const { cell, horizontal = false, gap, padding, grows, empty, ...place } = options;
  const content: NodeSpec = { name: 'content', anchor: [0.5, 1] };
  const none = typeof empty === 'object' ? empty : emptyView(empty, { height: place.size?.[1] });
  const scroll: Partial<ScrollView> = { content: link(content), horizontal, vertical: !horizontal };
  const rows: Partial<ScrollerListComponent> = {
    ...spaces({ gap, padding }),
    ...grows,
    cells: new CellFactory(cell),
    vertical: !horizontal,
    emptyNode: link(none),
  };
  return {
    name,
    ...at(place),
    parts: [use(Mask), use(ScrollView, scroll), use(ScrollerListComponent, rows)],
    children: [content, none],
  };
}

/**
 * A list or grid that fills a panel's 608. It stands where its cells do, and sees 8 further to all sides, so that dots,
 * rings and glows are whole. `size` tells the width of narrower ones.
 */
export function wideList(name: string, options: Omit<ListOptions, 'padding'>): NodeSpec {
  const { size, top, bottom, gap = GAP, ...others } = options;
  const [cell] = options.cell.size ?? [0];
  const width = size?.[0] ?? (cell > INNER / 2 ? cell : INNER);
  const wider = (margin: Margin) => (typeof margin === 'number' ? margin - EDGE : margin);
  return list(name, {
    ...centred(others),
    cell: options.cell,
    gap,
    top: wider(top),
    bottom: wider(bottom),
    size: [width + 2 * EDGE, (size?.[1] ?? 400) + 2 * EDGE],
    padding: [EDGE, EDGE, EDGE, EDGE],
  });
}

/** A short list that makes a cell for each record. With `empty` it says something while it has none. */
export function rows(
  name: string,
  options: ListOptions & {
    justify?: Side;
    grid?: boolean;
    /** Takes the size of its cells. */
    hugs?: boolean;
  },
): NodeSpec {
  const { cell, horizontal = false, gap, padding, empty, justify = 'start', grid, hugs, ...place } = options;
  const layout = {
    ...spaces({ gap, padding }),
    type: grid ? LayoutType.Grid : horizontal ? LayoutType.Horizontal : LayoutType.Vertical,
    justify: sides[justify],
    fitContent: hugs === true,
  };
  const settings: Partial<ListView> = { cells: new CellFactory(cell) };
  if (empty === undefined) return { name, ...at(place), layout, parts: [use(ListView, settings)] };
  const content: NodeSpec = { name: 'content', ...at({ ...fill(), size: place.size }), layout };
  const none = typeof empty === 'object' ? empty : emptyView(empty, { height: place.size?.[1] });
  settings.content = link(content);
  settings.emptyNode = link(none);
  return {
    name,
    ...at(place),
    parts: [use(ListView, settings)],
    children: [content, none],
  };
}

/** Anything longer than its place, behind a window that scrolls. The content's height follows its own layout. */
export function scroll(name: string, place: Place, content: NodeSpec): NodeSpec {
  return {
    name,
    ...at(place),
    parts: [use(Mask), use(ScrollView, { content: link(content) })],
    children: [content],
  };
}

/** A bar of tabs from one template. */
export function tabs(
  name: string,
  place: Place & { gap?: number; vertical?: boolean },
  cell: NodeSpec,
  component: ComponentClass<TabBarComponent> = TabBarComponent,
): NodeSpec {
  const { gap = 10, vertical, ...rest } = place;
  const layout = {
    type: vertical ? LayoutType.Vertical : LayoutType.Horizontal,
    justify: LayoutAlign.Center,
    spacingX: gap,
    spacingY: gap,
  };
  return {
    name,
    ...at(rest),
    layout,
    parts: [use(component, { cells: new CellFactory(cell) })],
  };
}
