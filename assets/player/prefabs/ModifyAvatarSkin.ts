import { use } from '#engine/prefab/build';
import { ModifyAvatarPanelItem } from '#module/player/items/ModifyAvatarPanelItem';
import {
  button,
  card,
  emptyView,
  fullPanel,
  look,
  picture,
  skin,
  tabBar,
  text,
  wideList,
} from '../../component';

const SIDE = 112;

const cell = {
  name: 'avatar',
  size: [SIDE, SIDE] as const,
  parts: [use(ModifyAvatarPanelItem)],
  children: [
    skin('ground', 'cell_4', { size: [SIDE, SIDE] }),
    picture('img_avatar', '', { size: [80, 80] }),
    picture('img_use', 'player/ui/tx_img_shiyong.png', { size: [72, 28], y: 16 - SIDE / 2 }),
    picture('img_lock', 'player/ui/tx_img_suo.png', { size: [36, 36], x: 34, y: -32 }),
    skin('ring', 'select', { size: [SIDE + 10, SIDE + 10], y: 2 }),
    picture('img_gou', 'hero/ui/formation/bz_img_gou.png', { size: [40, 40], x: 36, y: 36 }),
  ],
};

export default fullPanel('ModifyAvatarSkin', '个性设置', [
  card('top', { size: [608, 188], top: 72, center: [0, undefined] }, [
    skin('ground', 'cell_4', { size: [132, 132], left: 24 }),
    picture('img_avatar', '', { size: [96, 96], left: 42 }),
    picture('img_frame', '', { size: [56, 56], left: 8, top: 14, angle: 14 }),
    text('lb_heroName', '', {
      size: [236, 42],
      left: 176,
      top: 36,
      align: 'left',
      fontSize: look.type.large,
    }),
    text('lb_condition', '', {
      size: [236, 76],
      left: 176,
      top: 82,
      align: 'left',
      valign: 'top',
      fontSize: 22,
      color: look.quiet,
    }),
    button('btn_ope', '更 换', { kind: 'gold', size: [160, 84], right: 20 }),
  ]),
  tabBar('tabBar', 3, { top: 276 }),
  wideList('list_heads', { cell, top: 372, bottom: 32, empty: emptyView('暂无数据') }),
]);
