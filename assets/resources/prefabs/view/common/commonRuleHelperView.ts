import { CommonRulerHelperComp } from '#component/help/CommonRulerHelperComp';
import { HugContent } from '#component/ui/layout/HugContent';
import { LayoutType } from '#engine/layout/Layout';
import { type ComponentSpec, link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { titleBar } from '../../../../component/titleBar';
import { caption, cover, fill, group, richText, rows, scroll, skin, text } from '../../../../kit';

const WIDTH = 640;
const INNER = WIDTH - 72;

/** A section: its number on a tag before the title, the lines below. */
function section(): NodeSpec {
  const number = caption('lb_index', '1', { size: [40, 34], fontSize: 24 });
  const words = text('lb_subtitle', '', {
    ...{ size: [INNER - 70, 38], x: 64 - INNER / 2, anchor: [0, 0.5], align: 'left', fontSize: 26 },
  });
  const title = group('gp_title', { size: [INNER, 48] }, [
    skin('tag', 'tag_3', { size: [46, 42], x: 25 - INNER / 2, children: [number] }),
    words,
  ]);
  const lines = richText('rt_item', '', { maxWidth: INNER, fontSize: 23, lineHeight: 36, align: 'left' });
  const settings = {
    ...{ gp_title: link(title), lb_index: link(number, Label), lb_subtitle: link(words, Label) },
    rt_item: link(lines, GameRichText),
  };
  return {
    name: 'section',
    size: [INNER, 0],
    layout: { type: LayoutType.Vertical, spacingY: 8, fitContent: true },
    parts: [use(CommonRulerHelperComp, settings) as ComponentSpec],
    children: [title, lines],
  };
}

const plain = rows('gp_content', { size: [INNER, 0], anchor: [0.5, 1], cell: section(), gap: 4 });
const list: NodeSpec = { ...plain, layout: { ...plain.layout, fitContent: true } };

const hug: Partial<HugContent> = { content: link(list), extra: 124, least: 260, most: 900 };
const panel = skin('content_node', 'panel', {
  size: [WIDTH, 860],
  parts: [use(HugContent, hug) as ComponentSpec],
  children: [
    scroll('ScrollListView', { ...fill([74, 36, 36, 36]), size: [INNER, 750] }, list),
    titleBar('lb_title', '说明界面'),
  ],
});

export default cover('commonRulerHelperView', [
  // Around all of it: any tap closes the rules, and a drag scrolls them.
  group('touchNode', { ...fill(), parts: [use(GameButton, { Scale: 1 }) as ComponentSpec] }, [panel]),
]);
