import { CommonRulerHelperComp } from '#component/help/CommonRulerHelperComp';
import { HugContent } from '#component/ui/layout/HugContent';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { titleBar } from '../../../../component/titleBar';
import {
  caption,
  closeHint,
  column,
  cover,
  fill,
  group,
  richText,
  rows,
  scroll,
  skin,
  text,
} from '../../../../kit';

const WIDTH = 640;
const INNER = WIDTH - 72;
const TAG_SIZE: readonly [width: number, height: number] = [46, 42];
const TEXT_WIDTH = INNER - TAG_SIZE[0] - 14;

/** A section: its number on a tag, beside it the title, if there is one, and the lines. */
function section(): NodeSpec {
  const number = caption('lb_index', '1', { size: [40, 34], fontSize: 24 });
  const words = text('lb_subtitle', '', {
    left: 0,
    size: [TEXT_WIDTH, 38],
    align: 'left',
    fontSize: 26,
  });
  const title = group('gp_title', { size: [TEXT_WIDTH, TAG_SIZE[1]] }, [words]);
  const lines = richText('rt_item', '', {
    maxWidth: TEXT_WIDTH,
    fontSize: 23,
    lineHeight: 36,
    align: 'left',
  });
  const body = column('body', { top: 0, right: 0, size: [TEXT_WIDTH, 0], hugs: true, gap: 4 }, [
    title,
    lines,
  ]);
  const hug: Partial<HugContent> = { content: link(body), least: TAG_SIZE[1] };
  return {
    name: 'section',
    size: [INNER, TAG_SIZE[1]],
    parts: [use(CommonRulerHelperComp), use(HugContent, hug)],
    children: [skin('tag', 'tag_3', { size: TAG_SIZE, top: 0, left: 0, children: [number] }), body],
  };
}

const list = rows('gp_content', {
  size: [INNER, 0],
  anchor: [0.5, 1],
  hugs: true,
  cell: section(),
  gap: 4,
});

const hug: Partial<HugContent> = { content: link(list), extra: 124, least: 260, most: 900 };
const panel = skin('content_node', 'panel', {
  size: [WIDTH, 860],
  parts: [use(HugContent, hug)],
  children: [
    scroll('ScrollListView', { ...fill([74, 36, 36, 36]), size: [INNER, 750] }, list),
    titleBar('lb_title', '说明界面'),
    closeHint('closeTips', { bottom: -72, center: [0, undefined] }),
  ],
});

export default cover('commonRulerHelperView', [
  // The button contains the panel, so that any tap closes the rules, and a drag scrolls them.
  group('touchNode', { ...fill(), parts: [use(GameButton, { Scale: 1 })] }, [panel]),
]);
