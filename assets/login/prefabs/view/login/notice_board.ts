import { LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use } from '#engine/prefab/build';
import { NoticeTextItem } from '#module/login/items/NoticeTextItem';
import { titleBar } from '../../../../component/titleBar';
import { button, panel, rows, scroll, text } from '../../../../kit';

const WIDTH = 540;

const words = text('words', '', { size: [WIDTH, 30], overflow: 'wrap', align: 'left', lineHeight: 36 });
const piece: NodeSpec = {
  name: 'piece',
  size: [WIDTH, 30],
  layout: { type: LayoutType.Vertical, fitContent: true },
  parts: [use(NoticeTextItem)],
  children: [words],
};

/** As high as its text. */
const list = rows('list', { cell: piece, size: [WIDTH, 0], anchor: [0.5, 1], hugs: true, gap: 0 });

export default panel('notice_board', { size: [640, 720] }, [
  scroll('ScrollListView', { y: 272, anchor: [0.5, 1], size: [WIDTH, 550] }, list),
  button('btn_reject', '拒绝', { kind: 'coral', bottom: 34, left: 50 }),
  button('btn_sure', '同意@terms', { kind: 'gold', bottom: 34, right: 50 }),
  titleBar('lb_title', '公告', { top: -28, size: [460, 84] }),
]);
