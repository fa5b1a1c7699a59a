import { type NodeSpec, use } from '#engine/prefab/build';
import { TeamPlate } from '#module/friend/items/TeamPlate';
import {
  backdrop,
  button,
  caption,
  closeButton,
  emptyView,
  group,
  look,
  type Place,
  picture,
  ribbon,
  screen,
  skin,
  tabBar,
  wideList,
} from '../../component';
import { heroCandidate } from '../../hero/heroCandidate';
import { duelField } from '../duelField';

const PLATE_SIZE = [330, 104] as const;
/** Distance from the window's upper edge to the field's centre. */
const FIELD_TOP = 424;

/** The leader of a side, and the side's strength. */
function plate(name: string, frame: 'cell_3' | 'cell_6', place: Place): NodeSpec {
  const line = { align: 'left', x: 104 - PLATE_SIZE[0] / 2 } as const;
  return skin(name, 'toast', {
    ...place,
    size: PLATE_SIZE,
    parts: [use(TeamPlate)],
    children: [
      skin('leaderFrame', frame, { size: [76, 76], x: 54 - PLATE_SIZE[0] / 2 }),
      picture('leaderIcon', '', { size: [60, 60], x: 54 - PLATE_SIZE[0] / 2 }),
      caption('leaderName', '', { ...line, y: 30, size: [210, 30], fontSize: 21 }),
      caption('teamFightCap', '', { ...line, y: 1, size: [210, 30], fontSize: 20, color: look.gold }),
      group('gp_life', { size: [0, 0] }, [
        caption('teamLife', '', { ...line, y: -28, size: [210, 28], fontSize: 18 }),
      ]),
    ],
  });
}

export default screen('friendCanFormationView', [
  backdrop('meadow'),
  ribbon('攻击布阵', { top: 14 }),
  closeButton('btn_close', { top: 14, right: 16 }),
  plate('leftPlate', 'cell_3', { top: 112, left: 18 }),
  plate('rightPlate', 'cell_6', { top: 112, right: 18 }),
  group('field', { top: FIELD_TOP, center: [0, undefined], size: [0, 0] }, [
    picture('canLight', 'kit/glow_gold', { size: [260, 260] }),
    picture('canShadow', 'kit/shadow', { size: [120, 30], y: -48 }),
    picture('can_icon', '', { size: [82, 96] }),
    duelField('enemyFormation', true),
    group('gp_noEnemy', { x: 178, size: [0, 0] }, [picture('bed', 'thing/can_bed', { size: [220, 102] })]),
    picture('swords', 'icon/crossed-swords', { size: [52, 52], y: 92 }),
    duelField('formation', false),
  ]),
  // The panel with the heroes ends above the button that starts the fight.
  group('lower', { top: 506, bottom: 204, center: [0, undefined], size: [672, 570] }, [
    skin('gp_middle', 'panel', {
      top: 150,
      bottom: 0,
      center: [0, undefined],
      size: [672, 420],
      children: [
        button('btn_extend', '展 开', { top: -62, right: 24, size: [130, 60], small: true }),
        tabBar('filterTabBar', 6, { icon: true, top: 24 }),
        wideList('heroList', {
          cell: heroCandidate,
          top: 136,
          bottom: 24,
          empty: emptyView('没有空闲的英雄', { height: 240, hint: '守着罐头的英雄走不开' }),
        }),
      ],
    }),
  ]),
  skin('captureTip', 'toast', {
    bottom: 146,
    center: [0, undefined],
    size: [260, 44],
    children: [caption('lb_captureTip', '', { size: [230, 34], fontSize: 20 })],
  }),
  button('btn_capture', '开 战', {
    bottom: 32,
    center: [0, undefined],
    size: [400, 100],
    kind: 'gold',
    icon: 'icon/crossed-swords',
    fontSize: 34,
  }),
]);
