import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import type { ComponentClass } from '#engine/scene/Component';
import { ScrollView } from '#engine/ui/ScrollView';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { quiet, type } from './look';
import { picture } from './picture';
import { at, fill, type Place, type Side, sides } from './place';
import { text } from './text';

export interface ListOptions extends Place {
  /** One cell; its component takes the record. */
  cell: NodeSpec;
  horizontal?: boolean;
  gap?: number | readonly [x: number, y: number];
  padding?: readonly [top: number, right: number, bottom: number, left: number];
  /** What stands there while the list has no rows. */
  empty?: string;
}

/** The room between the cells and around them. */
function spaces({ gap = 10, padding = [0, 0, 0, 0] }: Pick<ListOptions, 'gap' | 'padding'>) {
  const [spacingX, spacingY] = typeof gap === 'object' ? gap : [gap, gap];
  const [paddingTop, paddingRight, paddingBottom, paddingLeft] = padding;
  return { spacingX, spacingY, paddingTop, paddingRight, paddingBottom, paddingLeft };
}

/** What an empty list says, in its middle. */
export function emptyView(words = '暂无数据'): NodeSpec {
  return {
    name: 'emptyView',
    active: false,
    ...at(fill()),
    children: [
      picture('emptyIcon', 'icon/wind-face', { y: 30, size: [96, 96], opacity: 150 }),
      text('emptyText', words, {
        y: -46,
        left: 10,
        right: 10,
        size: [400, 34],
        color: quiet,
        fontSize: type.normal,
      }),
    ],
  };
}

/** A list or grid that scrolls and builds only the cells in sight. */
export function list(name: string, options: ListOptions): NodeSpec {
  const { cell, horizontal = false, gap, padding, empty, ...place } = options;
  const content: NodeSpec = { name: 'content', anchor: [0.5, 1] };
  const none = emptyView(empty);
  const scroll: Partial<ScrollView> = { content: link(content), horizontal, vertical: !horizontal };
  const rows: Partial<ScrollerListComponent> = {
    ...spaces({ gap, padding }),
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
  const none = emptyView(empty);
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
