import { AnnouncementPanelItem } from '#component/announcement/AnnouncementPanelItem';
import { HugContent } from '#component/ui/layout/HugContent';
import { LayoutType } from '#engine/layout/Layout';
import { link, type NodeSpec, use, withParts } from '#engine/prefab/build';
import { titleBar } from '../../../component/titleBar';
import { caption, fill, group, panel, picture, rows, scroll, skin, text } from '../../../kit';

const WIDTH = 660;
const INNER = WIDTH - 80;

function entry(): NodeSpec {
  const number = caption('lb_index', '', { size: [40, 34], fontSize: 24 });
  const words = text('lb_title', '', {
    size: [INNER - 70, 40],
    x: 66 - INNER / 2,
    align: 'left',
    fontSize: 28,
  });
  const heading = group('gp_title', { size: [INNER, 52] }, [
    skin('tag', 'tag_5', { size: [48, 44], x: 26 - INNER / 2, children: [number] }),
    words,
  ]);
  const image = picture('img_title');
  const paragraph = text('lb_content', '', {
    size: [INNER, 30],
    overflow: 'wrap',
    align: 'left',
    fontSize: 23,
    lineHeight: 36,
  });
  return {
    name: 'entry',
    size: [INNER, 0],
    layout: { type: LayoutType.Vertical, fitContent: true },
    parts: [use(AnnouncementPanelItem)],
    children: [heading, image, paragraph],
  };
}

const list = rows('list_content', {
  size: [INNER, 0],
  anchor: [0.5, 1],
  hugs: true,
  cell: entry(),
  gap: 14,
});
const board = panel('announcementPanel', { size: [WIDTH, 980] }, [
  scroll('scrollView', { ...fill([80, 40, 36, 40]), size: [INNER, 864] }, list),
  titleBar('lb_allTitle', '公 告'),
]);
const hug: Partial<HugContent> = { content: link(list), extra: 130, least: 420, most: 980 };

export default withParts(board, use(HugContent, hug));
