import { HugContent } from '#component/ui/layout/HugContent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { card, column, group, INNER_WIDTH, itemCell, look, picture, rows, skin, text } from '../component';

const TEXT_LEFT = 148 - INNER_WIDTH / 2;

/** The hero who wears the artifact or toy, for its head. */
export const wearer = skin('heroNode', 'cell_0', {
  size: [76, 76],
  x: INNER_WIDTH / 2 - 40,
  y: 26,
  active: false,
  children: [picture('heroIcon', '', { size: [64, 64] })],
});

/** Cell, name, quality and description of an artifact or a toy. Their node names begin with `kind`. */
export function magicalHead(others: NodeSpec['children'] = [], kind = 'magical'): NodeSpec {
  const line = { x: TEXT_LEFT, align: 'left' } as const;
  return group('head', { size: [INNER_WIDTH, 136] }, [
    itemCell(`${kind}Item`, { side: 128, x: 64 - INNER_WIDTH / 2 }),
    text(`${kind}Name`, '', { ...line, size: [300, 40], y: 44, fontSize: 30 }),
    text(`${kind}Quality`, '', { ...line, size: [300, 30], y: 8, fontSize: 22, color: look.quiet }),
    text(`${kind}Desc`, '', {
      ...line,
      size: [INNER_WIDTH - 152, 56],
      y: -38,
      fontSize: 22,
      lineHeight: 28,
    }),
    ...(others ?? []),
  ]);
}

/** A card with a list of attributes below a heading, as high as its content. `others` stand beside the heading. */
export function giftGroup(
  name: string,
  title: string,
  list: string,
  cell: NodeSpec,
  others: NodeSpec['children'] = [],
): NodeSpec {
  const width = INNER_WIDTH - 32;
  const content = column(`${name}Content`, { size: [width, 0], hugs: true, gap: 4 }, [
    group(`${name}Head`, { size: [width, 34] }, [
      text(`${name}Title`, title, { size: [300, 34] }),
      ...(others ?? []),
    ]),
    rows(list, { cell, size: [width, 0], gap: 0, hugs: true }),
  ]);
  const parts = [use(HugContent, { content: link(content), extra: 20 })];
  return card(name, { size: [INNER_WIDTH, 100], parts }, [content]);
}
