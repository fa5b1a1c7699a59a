import { HugContent } from '#component/ui/layout/HugContent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { card, column, group, itemCell, look, rows, text } from '../component';

/** Width of the panels with an artifact's details, and of their content. */
export const [DETAIL_WIDTH, DETAIL_INNER] = [640, 584];
const TEXT_LEFT = 148 - DETAIL_INNER / 2;

/** Cell, name, quality and description of an artifact or a toy. Their node names begin with `kind`. */
export function magicalHead(others: NodeSpec['children'] = [], kind = 'magical'): NodeSpec {
  const line = { x: TEXT_LEFT, anchor: [0, 0.5], align: 'left' } as const;
  return group('head', { size: [DETAIL_INNER, 136] }, [
    itemCell(`${kind}Item`, { side: 128, x: 64 - DETAIL_INNER / 2 }),
    text(`${kind}Name`, '', { ...line, size: [300, 40], y: 44, fontSize: 30 }),
    text(`${kind}Quality`, '', { ...line, size: [300, 30], y: 8, fontSize: 22, color: look.quiet }),
    text(`${kind}Desc`, '', {
      ...line,
      size: [DETAIL_INNER - 152, 56],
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
  const width = DETAIL_INNER - 32;
  const content = column(`${name}Content`, { size: [width, 0], hugs: true, gap: 4 }, [
    group(`${name}Head`, { size: [width, 34] }, [
      text(`${name}Title`, title, { size: [300, 34] }),
      ...(others ?? []),
    ]),
    rows(list, { cell, size: [width, 0], gap: 0, hugs: true }),
  ]);
  const parts = [use(HugContent, { content: link(content), extra: 20 })];
  return card(name, { size: [DETAIL_INNER, 100], parts }, [content]);
}
