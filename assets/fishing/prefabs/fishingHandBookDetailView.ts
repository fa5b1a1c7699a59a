import { SimpleAttrComponent } from '#component/attr/SimpleAttrComponent';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { FishingHandBookChapterItem } from '#module/fishing/component/FishingHandBookChapterItem';
import { FishingHandBookFishRenderComponent } from '#module/fishing/component/FishingHandBookFishRenderComponent';
import { FishingHandBookItemRenderComponent } from '#module/fishing/component/FishingHandBookItemRenderComponent';
import {
  button,
  caption,
  card,
  fill,
  fullPanel,
  group,
  INNER,
  look,
  picture,
  pressable,
  row,
  rows,
  skin,
  text,
  valueBar,
  wideList,
} from '../../component';
import { fishCell } from '../kit/fishCell';

const [HEAD_TOP, HEAD_HEIGHT] = [72, 132];
const ENTRY_HEIGHT = 232;
const BUTTON_SIZE = [132, 80] as const;
const BUTTON_PLACE = { x: INNER / 2 - 82, y: -22 } as const;
const CHAPTER_SIZE = [244, 72] as const;

const dot = (name: string, x: number, y: number) => picture(name, 'kit/dot', { x, y, active: false });

const fish = fishCell('fish', {
  side: 96,
  named: true,
  parts: [use(FishingHandBookFishRenderComponent), ...pressable()],
  children: [dot('red_point', 42, 42)],
});

/** The attribute that an entry gives: name and value, close together at the right. */
const gain: NodeSpec = row(
  'gain',
  { size: [250, 32], gap: 6, justify: 'end', parts: [use(SimpleAttrComponent)] },
  [
    text('attrName', '', { fontSize: 22, color: look.gain }),
    text('attrValue', '', { fontSize: 22, color: look.gain }),
    text('next', '', { active: false }),
    picture('arrow', '', { active: false }),
    picture('stripe', '', { active: false }),
  ],
);

const entry: NodeSpec = {
  name: 'entry',
  size: [INNER, ENTRY_HEIGHT],
  parts: [use(FishingHandBookItemRenderComponent)],
  children: [
    skin('ground', 'card', { size: [INNER, ENTRY_HEIGHT] }),
    text('lb_name', '', { size: [310, 38], top: 10, left: 20, align: 'left', fontSize: 28 }),
    rows('list_attr', { cell: gain, gap: 0, size: [250, 32], top: 12, right: 16 }),
    rows('list_fish', { cell: fish, horizontal: true, gap: 36, size: [420, 96], top: 58, left: 28 }),
    button('btn_active', '激活', {
      kind: 'green',
      size: BUTTON_SIZE,
      ...BUTTON_PLACE,
      fontSize: 26,
      children: [dot('red_dot', BUTTON_SIZE[0] / 2 - 8, BUTTON_SIZE[1] / 2 - 8)],
    }),
    row('activated', { size: [150, 44], ...BUTTON_PLACE, gap: 8, active: false }, [
      picture('img_active', 'kit/tick', { size: [40, 40] }),
      text('lb_active', '已激活', { size: [96, 36], color: look.quiet }),
    ]),
  ],
};

const chapter: NodeSpec = {
  name: 'chapter',
  size: CHAPTER_SIZE,
  parts: [use(FishingHandBookChapterItem), ...pressable()],
  children: [
    skin('selected_bg', 'card', {
      size: [CHAPTER_SIZE[0] - 8, CHAPTER_SIZE[1] - 8],
      color: '#54361f',
      active: false,
    }),
    caption('name_lb', '', { size: [CHAPTER_SIZE[0] - 40, 40], fontSize: 26 }),
    dot('red_dot', CHAPTER_SIZE[0] / 2 - 20, 18),
  ],
};

export default fullPanel('fishingHandBookDetailView', '钓鱼图集', [
  card('chapterCard', { size: [INNER, HEAD_HEIGHT], top: HEAD_TOP, center: [0, undefined] }, [
    button('btn_list', '', {
      kind: 'gold',
      size: [236, 80],
      x: 138 - INNER / 2,
      children: [
        text('lb_name', '', { size: [160, 44], x: -18, y: 3, fontSize: 28, color: '#6b3a10' }),
        picture('chevron', 'kit/arrow_right', { size: [22, 32], x: 88, y: 3, angle: -90 }),
        dot('listDot', 108, 32),
      ],
    }),
    text('progressWords', '收集进度:', {
      size: [224, 32],
      x: 270 - INNER / 2,
      y: 28,
      align: 'left',
      fontSize: 22,
      color: look.quiet,
    }),
    valueBar('fish_progress_bar', { kind: 'gold', size: [224, 32], x: 382 - INNER / 2, y: -10 }),
    group('reward_box_btn', { size: [92, 92], x: INNER / 2 - 58, parts: pressable() }, [
      picture('boxIcon', 'thing/chest', { size: [82, 82] }),
      dot('box_red_point', 34, 34),
    ]),
  ]),
  wideList('content', { cell: entry, top: HEAD_TOP + HEAD_HEIGHT + 16, bottom: 140 }),
  button('btn_next', '下一章', { size: [240, 88], bottom: 36, center: [0, undefined] }),
  group('block_click_node', { ...fill(), active: false, parts: [use(BlockInputEvents)] }),
  group(
    'scrollNode',
    { size: [0, 0], top: HEAD_TOP + HEAD_HEIGHT - 18, left: 52, active: false, anchor: [0, 1] },
    [
      skin('chapterBack', 'card', {
        color: '#7c5a3c',
        size: [CHAPTER_SIZE[0] + 16, 7 * CHAPTER_SIZE[1] + 16],
        anchor: [0, 1],
        parts: [use(BlockInputEvents)],
      }),
      rows('list_chapter', {
        cell: chapter,
        gap: 0,
        size: [CHAPTER_SIZE[0], 0],
        x: 8,
        y: -8,
        anchor: [0, 1],
        hugs: true,
      }),
    ],
  ),
]);
