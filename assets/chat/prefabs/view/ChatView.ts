import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Mask } from '#engine/render/Mask';
import { ScrollView } from '#engine/ui/ScrollView';
import { CellFactory } from '#framework/view/list/CellFactory';
import { ChatEmojiItem } from '#module/chat/items/ChatEmojiItem';
import { TalkList } from '#module/chat/items/TalkList';
import {
  button,
  card,
  closeButton,
  cover,
  fill,
  group,
  iconButton,
  input,
  look,
  picture,
  pressable,
  rows,
  sheet,
  tabBar,
  text,
} from '../../../component';
import { talkRow } from '../../talkRow';

const HEIGHT = 970;
/** Height of the line with the emoji button, the input field and the send button. */
const INPUT_HEIGHT = 128;
const EMOJIS_HEIGHT = 272;

const face: NodeSpec = {
  name: 'emojiItem',
  size: [80, 80],
  parts: [use(ChatEmojiItem), ...pressable()],
  children: [picture('emoji_icon', '', { size: [66, 66] })],
};

const content: NodeSpec = {
  name: 'chat_list',
  anchor: [0.5, 1],
  children: [text('refresh_tip_lb', '下拉刷新', { y: -26, fontSize: 20, color: look.quiet })],
};

const talk: NodeSpec = {
  name: 'chat_scr',
  widget: { top: 112, bottom: INPUT_HEIGHT, horizontalCenter: 0 },
  size: [700, 700],
  parts: [
    use(Mask),
    use(ScrollView, { content: link(content), alwaysBounce: true }),
    use(TalkList, { cells: new CellFactory(talkRow('chat_info_item')) }),
  ],
  children: [content],
};

export default cover('chatView', [
  group('black_bg', fill(), [picture('veil', 'kit/veil', { ...fill(), color: '#0e1422', opacity: 140 })]),
  sheet('chat_gp', HEIGHT, [
    tabBar('tabbar', 2, { top: 20, left: 30, size: [420, 80] }),
    closeButton('close_btn', { top: 16, right: 20 }),
    talk,
    button('new_msg_tip', '新消息通知', {
      kind: 'blue',
      size: [216, 54],
      bottom: INPUT_HEIGHT + 8,
      center: [0, undefined],
      fontSize: 24,
      active: false,
    }),
    card(
      'chat_emoji_gp',
      { bottom: INPUT_HEIGHT, left: 14, right: 14, size: [692, EMOJIS_HEIGHT], active: false },
      [
        rows('chat_emoji_list', {
          cell: face,
          size: [644, 252],
          grid: true,
          gap: [14, 4],
        }),
      ],
    ),
    iconButton('emoji_btn', 'icon/grinning-face', { bottom: 24, left: 20, pictureSize: [62, 62] }),
    input('input_edt', '请点击输入信息内容', { bottom: 24, left: 112, size: [432, 80] }),
    button('send_btn', '发 送', { kind: 'gold', bottom: 22, right: 16, size: [148, 84], fontSize: 30 }),
  ]),
]);
