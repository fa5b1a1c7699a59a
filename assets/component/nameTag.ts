import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import type { NodeSpec } from '#engine/prefab/build';
import { type Place, skin, text } from '../kit';

/** A name in pale letters on a brown tag as wide as the text. The label has the node name `name`. */
export function nameTag(name: string, { anchor = [0, 0.5], ...place }: Place = {}): NodeSpec {
  return skin(`${name}Tag`, 'speech', {
    ...place,
    anchor,
    size: [60, 36],
    color: '#93694a',
    layout: {
      type: LayoutType.Horizontal,
      align: LayoutAlign.Center,
      fitContent: true,
      paddingLeft: 14,
      paddingRight: 14,
    },
    children: [text(name, '', { fontSize: 22, color: '#fbdf9f' })],
  });
}
