import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { PageView } from '#engine/ui/PageView';
import { ApprovalChoice } from '#module/guild/items/ApprovalChoice';
import { at, group, INNER, iconButton, input, look, type Place, skin, text } from '../component';

const ARROW = 80;

/** One of its pages shows; a swipe or an arrow turns to the next. Code finds the `PageView` and both arrows by name. */
export function leaves(
  [name, back, on]: readonly [pages: string, back: string, on: string],
  place: Place & { size: readonly [number, number] },
  pages: readonly NodeSpec[],
): NodeSpec {
  const [width, height] = place.size;
  const content = group('content', {}, pages);
  const x = (width - ARROW) / 2;
  return {
    ...group(`${name}Book`, place, [
      {
        name,
        size: [width - 2 * ARROW, height],
        parts: [use(Mask), use(PageView, { content: link(content) })],
        children: [content],
      },
      iconButton(back, 'kit/arrow_left', { x: -x }),
      iconButton(on, 'kit/arrow_right', { x }),
    ]),
  };
}

const HEIGHT = 84;

/** How a guild takes new members. Its `ApprovalChoice` tells what was chosen. */
export function approvalChoice(name: string, place: Place): NodeSpec {
  const half = INNER / 2;
  const caption = (words: string) =>
    text(`${name}Caption`, words, {
      ...{ x: 20 - half, size: [160, 40], anchor: [0, 0.5], align: 'left', color: look.quiet },
    });
  const choice = (words: string) => text('way', words, { size: [246, 60], fontSize: look.type.normal });
  const line = (lineName: string, y: number, children: NodeSpec['children']) =>
    skin(lineName, 'card', { y, size: [INNER, HEIGHT], children });
  const step = (HEIGHT + 12) / 2;
  return {
    name,
    ...at({ ...place, size: [INNER, 2 * HEIGHT + 12] }),
    parts: [use(ApprovalChoice)],
    children: [
      line('checkTypeGp', step, [
        caption('是否审核:'),
        leaves(['checkTypePageView', 'checkLeftbtn', 'checkRightbtn'], { x: 94, size: [412, 72] }, [
          choice('需要验证审批'),
          choice('允许任何人加入'),
        ]),
      ]),
      line('applyFightCapGp', -step, [
        caption('申请战力:'),
        input('applyFightCapEdt', '请输入限制战力', { x: 94, size: [396, 68], isNumber: true }),
      ]),
    ],
  };
}
