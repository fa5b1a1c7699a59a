import { type NodeSpec, use } from '#engine/prefab/build';
import {
  FONT_SIZE,
  GuildMiniChatItemComp,
  LINE_HEIGHT,
  MAX_LINES,
  TEXT_WIDTH,
} from '#module/guild/items/GuildMiniChatItemComp';
import { clip, look, picture, pressable, richText, rows, skin, text } from '../../../component';

const [WIDTH, HEIGHT] = [688, 150];
const TEXT_LEFT = 66;

const line: NodeSpec = {
  name: 'chat_mini_info_item',
  size: [TEXT_WIDTH, LINE_HEIGHT],
  parts: [use(GuildMiniChatItemComp)],
  children: [
    richText('content_lb', '', {
      left: 0,
      top: 0,
      anchor: [0, 1],
      align: 'left',
      maxWidth: TEXT_WIDTH,
      fontSize: FONT_SIZE,
      lineHeight: LINE_HEIGHT,
      color: look.paper,
    }),
  ],
};

/** The last three lines of the guild's chat. A tap anywhere opens the chat. */
export default {
  name: 'chat_mini_scr',
  size: [WIDTH, HEIGHT],
  parts: pressable(),
  children: [
    skin('bg', 'card_dark', { size: [WIDTH, HEIGHT] }),
    picture('chatIcon', 'icon/speech-balloon', { x: 36 - WIDTH / 2, y: 42, size: [44, 44] }),
    text('rules', '倡导绿色正能量聊天，严禁发送任何违规行为~~', {
      x: TEXT_LEFT - WIDTH / 2,
      y: 53,
      size: [TEXT_WIDTH, 28],
      align: 'left',
      fontSize: 20,
      color: '#d6e4c8',
    }),
    clip(
      'window',
      { x: TEXT_LEFT + TEXT_WIDTH / 2 - WIDTH / 2, y: -17, size: [TEXT_WIDTH, MAX_LINES * LINE_HEIGHT] },
      [
        rows('chat_mini_list', {
          cell: line,
          hugs: true,
          gap: 0,
          bottom: 0,
          size: [TEXT_WIDTH, 0],
          anchor: [0.5, 0],
        }),
      ],
    ),
  ],
} satisfies NodeSpec;
