import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { GameButton } from '#extension/game/GameButton';
import { caption, entrance, fill, group, picture, skin, text } from '../../../../kit';

const touchable = [use(GameButton), use(BlockInputEvents)];

/** The chosen server, on a dark pill over the runner's head. */
const server = skin('Node_server', 'pill', {
  bottom: 632,
  center: [0, undefined],
  size: [440, 64],
  parts: touchable,
  children: [
    text('serverWords', '选择服务器', { x: -126, size: [150, 34], fontSize: 22, color: '#ffe14d' }),
    text('lb_server', '', { x: 70, size: [220, 40], fontSize: 26, color: '#ffffff' }),
  ],
});

const start = skin('gp_start', 'btn_gold', {
  bottom: 330,
  center: [0, undefined],
  size: [440, 116],
  parts: touchable,
  children: [text('lb_desc', '点击屏幕开始游戏', { y: 4, size: [390, 84], fontSize: 34, color: '#6b3a10' })],
});

const guide: NodeSpec = group(
  'guide_btn',
  { bottom: 266, center: [0, undefined], size: [230, 56], parts: touchable },
  [
    picture('guideBox', 'kit/check_off', { x: -76 }),
    picture('guideSelected', 'kit/check_on', { x: -76 }),
    caption('guideWords', '开启新手', { x: -39, size: [150, 36], align: 'left' }),
  ],
);

export default group('loginOptObj', fill(), [
  entrance('notice_btn', '公告', 'icon/scroll', { top: 150, right: 6 }),
  entrance('user_btn', '切换账号', 'icon/busts-in-silhouette', { top: 282, right: 6 }),
  server,
  start,
  guide,
]);
