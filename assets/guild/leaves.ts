import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { PageView } from '#engine/ui/PageView';
import { ApprovalChoice } from '#module/guild/items/ApprovalChoice';
import { card, column, group, INNER, iconButton, input, look, type Place, skin, text } from '../component';

const ARROW_WIDTH = 80;

/** A book that shows one page; a swipe or an arrow turns it. Code finds the `PageView` and both arrows by name. */
export function leaves(
  [name, back, next]: readonly [pages: string, back: string, next: string],
  place: Place & { size: readonly [number, number] },
  pages: readonly NodeSpec[],
): NodeSpec {
  const [width, height] = place.size;
  const content = group('content', {}, pages);
  const x = (width - ARROW_WIDTH) / 2;
  return group(`${name}Book`, place, [
    {
      name,
      size: [width - 2 * ARROW_WIDTH, height],
      parts: [use(Mask), use(PageView, { content: link(content) })],
      children: [content],
    },
    iconButton(back, 'kit/arrow_left', { x: -x }),
    iconButton(next, 'kit/arrow_right', { x }),
  ]);
}

const LINE_HEIGHT = 84;

/** Settings for how a guild accepts and invites new members. Code reads them from the `ApprovalChoice`. */
export function approvalChoice(name: string, top: number): NodeSpec {
  const half = INNER / 2;
  const line = (lineName: string, words: string, children: NodeSpec['children']) =>
    skin(lineName, 'card', {
      size: [INNER, LINE_HEIGHT],
      children: [
        text('lineCaption', words, { align: 'left', x: 20 - half, size: [176, 40], color: look.quiet }),
        ...(children ?? []),
      ],
    });
  const choice = (words: string) => text('way', words, { size: [246, 60], fontSize: look.type.normal });
  const place = { top, center: [0, undefined], size: [INNER, 0], hugs: true, gap: 12 } as const;
  return column(name, { ...place, parts: [use(ApprovalChoice)] }, [
    line('checkTypeGp', '是否审核:', [
      leaves(['checkTypePageView', 'checkLeftbtn', 'checkRightbtn'], { x: 94, size: [412, 72] }, [
        choice('需要验证审批'),
        choice('允许任何人加入'),
      ]),
    ]),
    line('applyFightCapGp', '申请战力:', [
      input('applyFightCapEdt', '请输入限制战力', { x: 94, size: [396, 68], isNumber: true }),
    ]),
    card('inviteGp', { size: [INNER, 150] }, [
      text('inviteCaption', '招募信息:', {
        align: 'left',
        x: 20 - half,
        y: 46,
        size: [300, 36],
        color: look.quiet,
      }),
      text('inviteWords', '', {
        align: 'left',
        x: 20 - half,
        y: -22,
        size: [INNER - 40, 80],
        lineHeight: 34,
      }),
    ]),
  ]);
}
