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
import { group, picture } from './picture';
import { at, centred, fill, GAP, INNER, type Place, type Side, sides } from './place';
import { text } from './text';

/** Margin around the cells of a wide list, in which their dots, rings and glows show. */
const CELL_MARGIN = 8;

export interface ListOptions extends Place {
  /** Template of the cells; its component takes the record. */
  cell: NodeSpec;
  horizontal?: boolean;
  gap?: number | readonly [x: number, y: number];
  padding?: readonly [top: number, right: number, bottom: number, left: number];
  /** In a high window cells grow up to `tallest`, so that this many lines of them fill the list. */
  grows?: { readonly lines: number; readonly tallest: number };
  /** Shows while the list has no rows: words, or an `emptyView`. */
  empty?: string | NodeSpec;
}

/** Layout settings for the gaps between cells and the padding around them. */
function spaces({ gap = 10, padding = [0, 0, 0, 0] }: Pick<ListOptions, 'gap' | 'padding'>) {
  const [spacingX, spacingY] = typeof gap === 'object' ? gap : [gap, gap];
  const [paddingTop, paddingRight, paddingBottom, paddingLeft] = padding;
  return { spacingX, spacingY, paddingTop, paddingRight, paddingBottom, paddingLeft };
}

export interface EmptyOptions {
  /** Picture of what is missing. */
  icon?: string;
  /** Tells how to get what is missing. */
  hint?: string;
  /** Words of the button `emptyGo`, which leads to where it can be had. */
  go?: string;
  /** Height of the list. In a low one the picture is smaller, or left out. */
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
 * A list or grid as wide as a panel's content, or as `size` says. `top` and `bottom` are those of the cells; the
 * visible area is 8 larger on all sides, so that dots, rings and glows aren't cut off.
 */
export function wideList(name: string, options: Omit<ListOptions, 'padding'>): NodeSpec {
  const { size, top, bottom, gap = GAP, ...others } = options;
  const [cell] = options.cell.size ?? [0];
  const width = size?.[0] ?? (cell > INNER / 2 ? cell : INNER);
  const outside = (margin: Margin) => (typeof margin === 'number' ? margin - CELL_MARGIN : margin);
  return list(name, {
    ...centred(others),
    cell: options.cell,
    gap,
    top: outside(top),
    bottom: outside(bottom),
    size: [width + 2 * CELL_MARGIN, (size?.[1] ?? 400) + 2 * CELL_MARGIN],
    padding: [CELL_MARGIN, CELL_MARGIN, CELL_MARGIN, CELL_MARGIN],
  });
}

/** A short list that builds a cell for each record at once. `empty` shows while there are no records. */
export function rows(
  name: string,
  options: ListOptions & {
    justify?: Side;
    grid?: boolean;
    /** The list is as large as its cells. */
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

/** Cells, one for each record, that place themselves or are placed by code. */
export const layer = (name: string, cell: NodeSpec, place: Place = {}): NodeSpec =>
  group(name, { ...place, parts: [use(ListView, { cells: new CellFactory(cell) })] });

/** A window in which longer content scrolls. The content's height, or width if `horizontal`, follows its own layout. */
export function scroll(
  name: string,
  { horizontal = false, ...place }: Place & { horizontal?: boolean },
  content: NodeSpec,
): NodeSpec {
  const settings = { content: link(content), horizontal, vertical: !horizontal };
  return { name, ...at(place), parts: [use(Mask), use(ScrollView, settings)], children: [content] };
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
