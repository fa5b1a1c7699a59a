import { CommonAccessItem } from '#component/ui/item/CommonAccessItem';
import { ItemSelecter } from '#component/ui/item/ItemSelecter';
import { HugContent } from '#component/ui/layout/HugContent';
import { LayoutType } from '#engine/layout/Layout';
import { link, type NodeSpec, use, withParts } from '#engine/prefab/build';
import { button, card, column, group, look, picture, rows, scroll, skin, text } from '../kit';
import { bubble } from './bubble';
import { itemCell } from './itemCell';

/** Widths of the detail panels and of their content. */
export const DETAIL_WIDTH = 640;
export const INNER_WIDTH = DETAIL_WIDTH - 56;

const TEXT_LEFT = 144 - INNER_WIDTH / 2;

/** An item's cell, name, kind and count. `others` stand at the right. */
export function detailHead(others: NodeSpec['children'] = []): NodeSpec {
  const lines = column(
    'lines',
    { x: TEXT_LEFT, anchor: [0, 0.5], size: [268, 124], justify: 'center', gap: 6 },
    [
      text('lb_name', '', { align: 'left', size: [268, 40], fontSize: 30 }),
      text('lb_sub_name', '', { align: 'left', size: [268, 30], fontSize: 22, color: look.quiet }),
      text('lb_num', '', { align: 'left', size: [268, 32] }),
    ],
  );
  return group('head', { size: [INNER_WIDTH, 132] }, [
    itemCell('base_item', { side: 124, plus: true, x: 62 - INNER_WIDTH / 2 }),
    lines,
    ...others,
  ]);
}

/** A text on a card as high as the text. */
export function textCard(name: string): NodeSpec {
  const words = text(name, '', {
    left: 22,
    size: [INNER_WIDTH - 44, 30],
    overflow: 'wrap',
    align: 'left',
    fontSize: 24,
    lineHeight: 36,
  });
  const parts = [use(HugContent, { content: link(words), extra: 36 })];
  return card(`${name}Card`, { size: [INNER_WIDTH, 80], parts }, [words]);
}

/** Gives the player more of the item. Code shows it where the server allows that. */
export const quickAddButton = button('quickAddResBtn', '数量+1000', {
  small: true,
  kind: 'grey',
  size: [200, 60],
  active: false,
});

export interface ItemBubbleOptions {
  /** Stands in the head, at the right. */
  badge?: NodeSpec;
  /** Stands below the description. */
  contents?: NodeSpec;
}

/** Describes an item in a bubble beside its tapped cell. `action` stands at the foot. */
export const itemBubble = (
  name: string,
  action: NodeSpec,
  { badge, contents }: ItemBubbleOptions = {},
): NodeSpec =>
  bubble(name, { width: DETAIL_WIDTH, top: 34, bottom: 30, gap: 0, names: ['node_touch', 'gp_main'] }, [
    detailHead([badge]),
    group('gap', { size: [0, 14] }),
    textCard('lb_desc'),
    contents,
    group('gap2', { size: [0, 18] }),
    action,
    quickAddButton,
  ]);

/** An item that can be ticked in a list. */
function choice(side: number, width: number): NodeSpec {
  const item = itemCell('item', { side, plus: true, named: true });
  const corner = { x: side / 2 - 8, y: side / 2 - 8, active: false } as const;
  const socket = picture('socket', 'kit/check_off', { ...corner, size: [38, 38] });
  const mark = picture('mark', 'kit/check_on', { ...corner, size: [38, 38] });
  return {
    name: 'choice',
    size: [width, side + 52],
    parts: [use(ItemSelecter)],
    children: [{ name: 'face', y: 16, children: [item, socket, mark] }],
  };
}

/** A list as high as its rows. Where these are higher than `most`, it scrolls. */
export function hugList(name: string, list: NodeSpec, most: number): NodeSpec {
  const content: NodeSpec = { ...list, anchor: [0.5, 1], layout: { ...list.layout, fitContent: true } };
  return withParts(
    scroll(name, { size: [INNER_WIDTH, 0] }, content),
    use(HugContent, { content: link(content), most }),
  );
}

function contents(side: number, width: number, edge = 0): NodeSpec {
  return rows('gp_reward', {
    size: [INNER_WIDTH, 0],
    anchor: [0.5, 1],
    hugs: true,
    cell: choice(side, width),
    grid: true,
    justify: 'center',
    gap: 0,
    padding: [10, edge, 8, edge],
  });
}

/** The list of what an item contains or costs. */
export function contentsList(most = 330): NodeSpec {
  return hugList('rewardWindow', contents(96, 140), most);
}

/** The list of what an item contains, in two columns. Code sets its height. */
export function contentsWindow(): NodeSpec {
  return scroll('rewardWindow', { size: [INNER_WIDTH, 176] }, contents(104, 190, INNER_WIDTH / 2 - 190));
}

/** A row that names a way to get an item, and leads there. */
function way(): NodeSpec {
  const words = text('words', '', {
    size: [INNER_WIDTH - 190, 36],
    align: 'left',
    x: 24 - INNER_WIDTH / 2,
  });
  const go = button('go', '前往', { kind: 'blue', small: true, size: [124, 56], x: INNER_WIDTH / 2 - 78 });
  return skin('way', 'card', {
    size: [INNER_WIDTH, 72],
    parts: [use(CommonAccessItem)],
    children: [words, go],
  });
}

/** The ways to get an item, below their heading. */
export function waysList(): NodeSpec {
  const list = rows('gp_ways', { size: [INNER_WIDTH, 0], cell: way(), gap: 8 });
  const layout = { type: LayoutType.Vertical, spacingY: 10, fitContent: true };
  return group('gp_access', { size: [INNER_WIDTH, 0], layout }, [
    text('accessTitle', '获取途径', { size: [INNER_WIDTH, 34], color: look.quiet }),
    // Shows four rows, and half of the fifth as a hint that the list scrolls.
    hugList('waysWindow', list, 348),
  ]);
}
