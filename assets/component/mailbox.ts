import { LayoutAlign, LayoutType } from '#engine/layout/Layout';
import type { NodeSpec } from '#engine/prefab/build';
import { button, card, emptyView, picture, richText, scroll, text, wideList } from '../kit';
import { fullPanel } from './frames';
import { letterRow } from './letterRow';

const BOTTOM_MARGIN = 32;

/** The panel that lists letters, and reads or deletes all of them at once. `hint` shows while it is empty. */
export const mailbox = (name: string, title: string, hint: string, readAll: string): NodeSpec =>
  fullPanel(name, title, [
    richText('lb_capacity', '', { top: 74, center: [0, undefined], fontSize: 22 }),
    wideList('list_item', {
      cell: letterRow('mailItem'),
      top: 116,
      bottom: BOTTOM_MARGIN + 100,
      empty: emptyView('信箱是空的', { icon: 'thing/letter_open', hint }),
    }),
    button('btn_deleteAll', '一键删除', {
      kind: 'coral',
      size: [220, 84],
      bottom: BOTTOM_MARGIN,
      left: 32,
      fontSize: 28,
    }),
    button('btn_getAll', readAll, { kind: 'gold', size: [376, 92], bottom: BOTTOM_MARGIN - 4, right: 32 }),
  ]);

/** An open letter at the top of its panel. `head` stands right of the icon, above what it says (`rt_content`). */
export const openLetter = (name: string, height: number, head: readonly NodeSpec[]): NodeSpec =>
  card(name, { top: 72, left: 32, right: 32, size: [608, height] }, [
    picture('icon', 'thing/letter_open', { top: 18, left: 22, size: [68, 68] }),
    ...head,
    picture('line', 'kit/divider', { top: 96, left: 20, right: 20, size: [568, 4] }),
    scroll(
      'ScrollListView_content',
      { top: 108, bottom: 14, left: 24, right: 24 },
      {
        name: 'body',
        anchor: [0.5, 1],
        size: [560, 0],
        layout: { type: LayoutType.Vertical, align: LayoutAlign.Start, spacingY: 8, fitContent: true },
        children: [
          text('lb_tip', '亲爱的玩家：', { size: [560, 34], align: 'left' }),
          richText('rt_content', '', { maxWidth: 556, lineHeight: 34, align: 'left' }),
        ],
      },
    ),
  ]);
