import { type NodeSpec, use } from '#engine/prefab/build';
import { ChatPartnerItem } from '#module/chat/items/ChatPartnerItem';
import {
  button,
  card,
  closeButton,
  group,
  iconButton,
  input,
  list,
  look,
  playerHead,
  sheet,
  skin,
  tabBar,
  text,
} from '../../component';
import { faceList, messages } from '../chatCells';

/** Height of the line with the emoji button, the input field and the send button. */
const INPUT_HEIGHT = 128;
const MESSAGES_TOP = 156;

const partner: NodeSpec = {
  name: 'partner',
  size: [104, 124],
  parts: [use(ChatPartnerItem)],
  children: [
    playerHead('playerHead', { y: 14, size: [84, 84] }),
    skin('mark', 'select', { y: 16, size: [94, 94], active: false }),
    text('lb_name', '', { y: -46, size: [100, 26], fontSize: 18, color: look.quiet }),
  ],
};

export default sheet('chatMainPanel', 1060, [
  tabBar('tabBar', 3, { top: 20, left: 30, size: [560, 80] }),
  closeButton('btn_close', { top: 16, right: 20 }),
  messages({ top: MESSAGES_TOP, bottom: INPUT_HEIGHT, center: [0, undefined] }),
  group('gp_private', { top: 106, bottom: INPUT_HEIGHT, left: 0, right: 0, active: false }, [
    text('lb_curPrivatePeople', '', { top: 0, center: [-40, undefined], size: [440, 44], fontSize: 22 }),
    button('btn_removePrivate', '移除', { kind: 'coral', small: true, top: 0, right: 24, size: [110, 44] }),
    card('partners', { top: 50, bottom: 8, left: 8, size: [120, 700] }, [
      list('list_privateTalkHeads', {
        cell: partner,
        gap: 4,
        top: 8,
        bottom: 8,
        left: 4,
        right: 4,
        size: [112, 60],
        empty: '',
      }),
    ]),
  ]),
  ...faceList(INPUT_HEIGHT),
  iconButton('btn_emoji', 'icon/grinning-face', { bottom: 24, left: 20, pictureSize: [62, 62] }),
  input('editBox_input', '请点击输入信息内容', { bottom: 24, left: 112, size: [432, 80] }),
  button('btn_send', '发 送', { kind: 'gold', bottom: 22, right: 16, size: [148, 84], fontSize: 30 }),
]);
