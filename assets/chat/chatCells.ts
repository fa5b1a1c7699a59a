import { LayoutType } from '#engine/layout/Layout';
import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { ChatDataComponent } from '#module/chat/items/ChatDataComponent';
import { ChatEmojiItem } from '#module/chat/items/ChatEmojiItem';
import { list, type Place, picture, playerHead, pressable, scroll, skin, text } from '../component';
import { shows } from '../component/shows';
import { liveWords } from './talkRow';

const [OTHERS_COLOR, OWN_COLOR] = ['#4a3526', '#1d504c'];
/** Distance from the row's centre to the outer edge of bubble and name, and to the player's head. */
const [BUBBLE_X, HEAD_X] = [205, 252];

/** A message with its sender. `isOwn`: one of the player's own, at the right. */
function speech(name: string, isOwn: boolean): NodeSpec {
  const side = isOwn ? 1 : -1;
  const anchor = [isOwn ? 1 : 0, 0.5] as const;
  const head = playerHead('head', { x: side * HEAD_X, size: [72, 72] });
  const align = isOwn ? 'right' : 'left';
  const label = { size: [230, 26], anchor, align } as const;
  return {
    name,
    size: [700, 100],
    parts: [use(ChatDataComponent)],
    children: [
      withParts(head, shows('playerHeadData')),
      skin('img_server', 'tag_3', { x: side * (BUBBLE_X - 26), size: [52, 26] }),
      text('lb_server', '', { x: side * (BUBBLE_X - 26), size: [48, 24], fontSize: 18, color: '#ffffff' }),
      text('lb_name', '', { ...label, x: side * BUBBLE_X, fontSize: 20, color: '#a98459' }),
      skin('img_bg', 'speech', {
        x: side * BUBBLE_X,
        anchor: [isOwn ? 1 : 0, 1],
        color: isOwn ? OWN_COLOR : OTHERS_COLOR,
      }),
      liveWords('rt_content', { x: side * (BUBBLE_X - 15), anchor: [isOwn ? 1 : 0, 1], align, fontSize: 22 }),
    ],
  };
}

const news = (name: string): NodeSpec => ({
  name,
  size: [700, 50],
  parts: [use(ChatDataComponent)],
  children: [
    skin('news_bg', 'speech', { x: -320, top: 0, bottom: 0, anchor: [0, 0.5], color: OTHERS_COLOR }),
    picture('megaphone', 'icon/megaphone', { x: -292, top: 8, size: [28, 28] }),
    liveWords('rt_content', { x: -300, fontSize: 22 }),
  ],
});

const time = (name: string): NodeSpec => ({
  name,
  size: [700, 30],
  parts: [use(ChatDataComponent)],
  children: [liveWords('rt_content', { anchor: [0.5, 1], fontSize: 20, color: '#a98459', align: 'center' })],
});

/** A scrolling list of messages. It comes with one cell of each kind, which code takes out and copies. */
export function messages({ size = [700, 700], ...place }: Place): NodeSpec {
  const content: NodeSpec = {
    name: 'gp_msg',
    anchor: [0.5, 1],
    size: [size[0], 0],
    layout: { type: LayoutType.Vertical, align: 0, spacingY: 12, paddingBottom: 12, fitContent: true },
    children: [speech('gp_other', false), speech('gp_self', true), news('gp_system'), time('gp_time')],
  };
  return scroll('sl_msg', { size, ...place }, content);
}

const face: NodeSpec = {
  name: 'emojiItem',
  size: [80, 80],
  parts: [use(ChatEmojiItem), ...pressable()],
  children: [picture('emoji_icon', '', { size: [60, 60] })],
};

/** The list of emojis on a card. `foot`: distance from the parent's lower edge. */
export const faceList = (foot: number, width = 720): NodeSpec[] => [
  skin('img_emoji_bg', 'card', {
    bottom: foot,
    center: [0, undefined],
    size: [width - 28, 360],
    active: false,
    parts: pressable(),
  }),
  {
    ...list('sl_emoji', {
      cell: face,
      gap: 4,
      bottom: foot + 10,
      center: [0, undefined],
      size: [width - 48, 340],
    }),
    active: false,
  },
];
