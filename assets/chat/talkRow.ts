import { type NodeSpec, use, withParts } from '#engine/prefab/build';
import { ChatLinks } from '#module/chat/items/ChatLinks';
import { GuildChatItemComp } from '#module/chat/items/GuildChatItemComp';
import {
  AVATAR_SIZE,
  BUBBLE_PADDING_Y,
  NAME_HEIGHT,
  NEWS_PADDING_Y,
  NEWS_TEXT_WIDTH,
  NEWS_WIDTH,
  TEXT_STYLE,
} from '#module/chat/talkSize';
import { button, group, look, picture, playerHead, pressable, richText, skin, text } from '../component';

const BUBBLE_COLOR = '#4a3526';

/** A rich text whose links can be tapped. Its place is that of its upper left corner. */
export function liveWords(name: string, options: Parameters<typeof richText>[2] = {}): NodeSpec {
  return withParts(
    richText(name, '', {
      ...TEXT_STYLE,
      color: '#e0bc66',
      anchor: [0, 1],
      align: 'left',
      ...options,
    }),
    use(ChatLinks),
  );
}

/** A message of the chat. Its height follows its text, so the parts' places count from its upper edge. */
export const talkRow = (name: string): NodeSpec => ({
  name,
  size: [700, 100],
  anchor: [0.5, 1],
  parts: [use(GuildChatItemComp)],
  children: [
    group('speech', { anchor: [0.5, 1] }, [
      playerHead('playerHead_node', { y: -AVATAR_SIZE / 2, size: [AVATAR_SIZE, AVATAR_SIZE] }),
      text('player_name_lb', '', { y: -13, size: [300, 28], fontSize: 22, color: look.quiet }),
      group('touchArea', { parts: pressable() }),
      skin('content_bg', 'speech', { y: -NAME_HEIGHT, anchor: [0.5, 1], color: BUBBLE_COLOR }),
      liveWords('content_lb', { y: -NAME_HEIGHT - BUBBLE_PADDING_Y }),
      button('btn_jubao', '举报', { small: true, size: [104, 42], y: -12, fontSize: 20 }),
    ]),
    group('news', { anchor: [0.5, 1], active: false }, [
      skin('news_bg', 'speech', { anchor: [0.5, 1], color: BUBBLE_COLOR }),
      picture('megaphone', 'icon/megaphone', { x: 34 - NEWS_WIDTH / 2, y: -25, size: [36, 36] }),
      liveWords('news_lb', {
        x: -NEWS_TEXT_WIDTH / 2,
        y: -NEWS_PADDING_Y,
        maxWidth: NEWS_TEXT_WIDTH,
        align: 'center',
      }),
    ]),
  ],
});
