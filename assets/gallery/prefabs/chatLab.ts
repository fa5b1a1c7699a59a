import { use } from '#engine/prefab/build';
import { ChatListComponent } from '#module/chat/items/ChatListComponent';
import { faceList, messages } from '../../chat/chatCells';
import { button, iconButton, input, panel } from '../../component';

const [WIDTH, HEIGHT, INPUT_HEIGHT] = [600, 780, 96];

/** One channel in a narrow place, with a field to write in. */
export default panel('chatLab', { title: 'Chat', size: [640, 900] }, [
  {
    name: 'chatList',
    size: [WIDTH, HEIGHT],
    y: -20,
    parts: [use(ChatListComponent)],
    children: [
      messages({ size: [WIDTH, 400], top: 0, bottom: INPUT_HEIGHT, center: [0, undefined] }),
      ...faceList(INPUT_HEIGHT, WIDTH),
      iconButton('btn_emoji', 'icon/grinning-face', { bottom: 4, left: 0, pictureSize: [62, 62] }),
      input('editBox_input', '', { bottom: 4, left: 88, size: [360, 80] }),
      button('btn_send', '发 送', { kind: 'gold', bottom: 2, right: 0, size: [140, 84], fontSize: 30 }),
    ],
  },
]);
