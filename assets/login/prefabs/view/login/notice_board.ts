import { LayoutType } from '#engine/layout/Layout';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { ScrollView } from '#engine/ui/ScrollView';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ListView } from '#framework/view/list/ListView';
import { NoticeTextItem } from '#module/login/items/NoticeTextItem';
import { titleBar } from '../../../../component/titleBar';
import { button, group, panel, text } from '../../../../kit';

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
const list = group('list', {
  size: [WIDTH, 0],
  anchor: [0.5, 1],
  layout: { type: LayoutType.Vertical, fitContent: true },
  parts: [use(ListView, { cells: new CellFactory(piece) })],
});

export default panel('notice_board', { size: [640, 720] }, [
  group(
    'ScrollListView',
    {
      y: 272,
      anchor: [0.5, 1],
      size: [WIDTH, 550],
      parts: [use(Mask), use(ScrollView, { content: link(list) })],
    },
    [list],
  ),
  button('btn_reject', '拒绝', { kind: 'coral', bottom: 34, left: 50 }),
  button('btn_sure', '同意@terms', { kind: 'gold', bottom: 34, right: 50 }),
  titleBar('lb_title', '公告', { top: -28, size: [460, 84] }),
]);
