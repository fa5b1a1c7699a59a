import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { LoginAreaItem } from '#module/login/items/LoginAreaItem';
import { LoginServerItem } from '#module/login/items/LoginServerItem';
import { column, group, list, panel, picture, skin, text } from '../../kit';

const areaName = text('lb_name', '', { y: 2, size: [140, 44], fontSize: 22 });
const areaChosen = skin('chosen', 'tab_on', { size: [160, 72], active: false });
const area: NodeSpec = {
  name: 'area',
  size: [160, 72],
  parts: [use(BlockInputEvents), use(LoginAreaItem)],
  children: [skin('plate', 'tab_off', { size: [160, 72] }), areaChosen, areaName],
};

const WIDTH = 420;
const background = skin('img_bg', 'card', { size: [WIDTH, 128] });
const serverName = text('lb_serverName', '', { x: -188, size: [220, 40], fontSize: 26, align: 'left' });
const statusIcon = picture('img_status', '', { x: -44, size: [18, 18] });
const status = text('lb_status', '', { x: 14, size: [88, 32], fontSize: 24, color: '#ffffff' });
const flag = skin('img_flag', 'tag_6', {
  x: 54,
  size: [38, 36],
  children: [text('flagWords', '荐', { size: [32, 30], fontSize: 20, color: '#ffffff' })],
});
const info = group('serverInfoNode', { size: [WIDTH, 52] }, [
  serverName,
  flag,
  skin('statusPlate', 'toast', { x: 136, size: [140, 50], scale: 0.8, children: [statusIcon, status] }),
]);
const avatar = picture('playerAvatar', '', { x: -160, size: [52, 52] });
const roleName = text('lb_roleName', '', { x: -123, size: [170, 32], fontSize: 22, align: 'left' });
const fightCap = text('playerFightCap', '', { x: 192, size: [140, 28], fontSize: 20, align: 'right' });
const role = group('playerHeadNode', { size: [WIDTH, 56] }, [avatar, roleName, fightCap]);

const server: NodeSpec = {
  name: 'server',
  size: [WIDTH, 128],
  parts: [use(LoginServerItem)],
  children: [
    background,
    // The column centres the server's line while the role's line is hidden.
    column('lines', { size: [WIDTH, 124], gap: 0, justify: 'center' }, [info, role]),
  ],
};

export default panel('ServersSkin', { title: '选择服务器', size: [680, 960] }, [
  list('list_area', { top: 90, bottom: 30, left: 30, size: [170, 840], gap: 12, cell: area }),
  list('scr_serverList', { top: 90, bottom: 30, right: 30, size: [WIDTH, 840], gap: 12, cell: server }),
]);
