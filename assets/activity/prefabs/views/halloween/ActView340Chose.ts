import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView340ChoseItemCom } from '#module/games/items/ActView340ChoseItemCom';
import {
  button,
  checkBox,
  fullPanel,
  group,
  iconButton,
  itemCell,
  picture,
  pressable,
  share,
  skin,
  tabBar,
  text,
  wideList,
} from '../../../../component';

const CELL = [share(3), 210] as const;
const STAGE = [608, 216] as const;

const prize: NodeSpec = {
  name: 'prizeCell',
  size: CELL,
  parts: [use(ActView340ChoseItemCom)],
  children: [
    skin('prizeGround', 'card', { size: CELL }),
    skin('prizeGold', 'card_gold', { size: CELL, active: false }),
    skin('prizeSunk', 'card_sunk', { size: CELL, active: false }),
    itemCell('prize', { side: 112, y: 24 }),
    text('prizeCount', '', { size: [150, 32], y: -66, fontSize: 24 }),
    picture('prizeTick', 'kit/tick', { size: [52, 52], x: CELL[0] / 2 - 28, y: 76, active: false }),
    { name: 'prizeButton', size: CELL, parts: pressable() },
  ],
};

export default fullPanel('ActView340Chose', '终极奖励', [
  tabBar('tabBar', 3, { top: 72 }),
  skin('prizeStage', 'stage', {
    size: STAGE,
    top: 168,
    center: [0, undefined],
    children: [
      picture('prizeGlow', 'kit/glow_gold', { size: [280, 280], y: 22 }),
      itemCell('base_item', { side: 128, y: 22 }),
      group('addPlace', { size: [128, 128], y: 22 }, [
        skin('addCell', 'cell_0', { size: [128, 128] }),
        picture('img_add', 'kit/plus', { size: [56, 56] }),
      ]),
      text('lb_layer', '', { size: [560, 36], y: -78, fontSize: 26 }),
      iconButton('btn_detail', 'icon/magnifying-glass-tilted-left', {
        pictureSize: [48, 48],
        x: STAGE[0] / 2 - 48,
        y: 58,
      }),
    ],
  }),
  wideList('list', { cell: prize, top: 400, bottom: 240 }),
  checkBox('toggle', '下次也选它', { left: 40, bottom: 146, size: [440, 80] }),
  button('btn_cancel', '取 消', { size: [296, 96], bottom: 36, center: [-156, undefined] }),
  button('btn_sure', '确 定', { size: [296, 96], bottom: 36, center: [156, undefined], kind: 'gold' }),
]);
