import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type ComponentSpec, link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { LoginAreaItem } from '#module/login/items/LoginAreaItem';
import { LoginServerItem } from '#module/login/items/LoginServerItem';
import { group, list, panel, picture, skin, text } from '../../kit';

const areaName = text('lb_name', '', { y: 2, size: [140, 44], fontSize: 22 });
const areaChosen = skin('chosen', 'tab_on', { size: [160, 72], active: false });
const area: NodeSpec = {
  name: 'area',
  size: [160, 72],
  parts: [
    use(BlockInputEvents) as ComponentSpec,
    use(LoginAreaItem, { lb_name: link(areaName, Label), chosen: link(areaChosen) }) as ComponentSpec,
  ],
  children: [skin('plate', 'tab_off', { size: [160, 72] }), areaChosen, areaName],
};

const WIDTH = 420;
const background = skin('img_bg', 'card', { size: [WIDTH, 156] });
const serverName = text('lb_serverName', '', { x: -60, size: [240, 40], fontSize: 26, align: 'left' });
const status = text('lb_status', '', { x: 12, size: [64, 30], fontSize: 20, color: '#ffffff' });
const statusIcon = picture('img_status', '', { x: -34, size: [18, 18] });
const flag = skin('img_flag', 'tag_6', {
  x: 62,
  size: [36, 36],
  children: [text('flagWords', '荐', { size: [30, 30], fontSize: 20, color: '#ffffff' })],
});
const info = group('serverInfoNode', { y: 44, size: [WIDTH, 68] }, [
  serverName,
  flag,
  skin('statusPlate', 'pill', { x: 140, size: [110, 40], children: [statusIcon, status] }),
]);
const avatar = picture('playerAvatar', '', { x: -160, size: [60, 60] });
const roleName = text('lb_roleName', '', { x: 40, y: 16, size: [300, 30], fontSize: 22, align: 'left' });
const fightCap = text('playerFightCap', '', { x: 40, y: -16, size: [300, 28], fontSize: 20, align: 'left' });
const role = group('playerHeadNode', { y: -34, size: [WIDTH, 76] }, [avatar, roleName, fightCap]);

const server: NodeSpec = {
  name: 'server',
  size: [WIDTH, 156],
  parts: [
    use(LoginServerItem, {
      img_bg: link(background, GameSprite),
      img_status: link(statusIcon, GameSprite),
      img_flag: link(flag),
      lb_serverName: link(serverName, Label),
      lb_roleName: link(roleName, Label),
      lb_status: link(status, Label),
      serverInfoNode: link(info),
      playerHeadNode: link(role),
      playerFightCap: link(fightCap, Label),
      playerAvatar: link(avatar, GameSprite),
    }) as ComponentSpec,
  ],
  children: [background, info, role],
};

export default panel('ServersSkin', { title: '选择服务器', size: [680, 960] }, [
  list('list_area', { top: 90, bottom: 30, left: 30, size: [170, 840], gap: 12, cell: area }),
  list('scr_serverList', { top: 90, bottom: 30, right: 30, size: [WIDTH, 840], gap: 12, cell: server }),
]);
