import { type NodeSpec, use } from '#engine/prefab/build';
import { GuildMiniChatItemComp } from '#module/guild/items/GuildMiniChatItemComp';
import { clip, look, picture, pressable, richText, rows, skin, text } from '../../../component';

const [WIDTH, HEIGHT] = [688, 150];
const [LEFT, ROOM, LINE] = [66, 600, 32];

const line: NodeSpec = {
  name: 'chat_mini_info_item',
  size: [ROOM, LINE],
  parts: [use(GuildMiniChatItemComp)],
  children: [
    richText('content_lb', '', {
      left: 0,
      top: 0,
      anchor: [0, 1],
      align: 'left',
      maxWidth: ROOM,
      fontSize: 22,
      lineHeight: LINE,
      color: look.paper,
    }),
  ],
};

/** Three lines of the guild's talk. All of it leads to the chat. */
export default {
  name: 'chat_mini_scr',
  size: [WIDTH, HEIGHT],
  parts: pressable(),
  children: [
    skin('bg', 'card_dark', { size: [WIDTH, HEIGHT] }),
    picture('chatIcon', 'icon/speech-balloon', { x: 36 - WIDTH / 2, y: 42, size: [44, 44] }),
    text('rules', '倡导绿色正能量聊天，严禁发送任何违规行为~~', {
      x: LEFT - WIDTH / 2,
      y: 53,
      size: [ROOM, 28],
      anchor: [0, 0.5],
      align: 'left',
      fontSize: 20,
      color: '#d6e4c8',
    }),
    clip('window', { x: LEFT + ROOM / 2 - WIDTH / 2, y: -17, size: [ROOM, 3 * LINE] }, [
      rows('chat_mini_list', {
        cell: line,
        hugs: true,
        gap: 0,
        bottom: 0,
        size: [ROOM, 0],
        anchor: [0.5, 0],
      }),
    ]),
  ],
} satisfies NodeSpec;
