import { EvenTabBarComponent } from '#component/ui/tabbar/EvenTabBarComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { QualifyHonourRankViewRankItem } from '#module/qualifying/items/QualifyHonourRankViewRankItem';
import { QualifyHonourRankViewTopItem } from '#module/qualifying/items/QualifyHonourRankViewTopItem';
import {
  at,
  backdrop,
  closeButton,
  emptyView,
  helpButton,
  INNER,
  iconButton,
  leagueBadge,
  look,
  type Place,
  picture,
  playerHead,
  podium,
  pressable,
  ribbon,
  screen,
  scroll,
  skin,
  tabItem,
  tabs,
  text,
  wideList,
} from '../../component';

const TAB_SIZE = [131, 72] as const;
const GAP = 6;
/** Distance from the window's upper edge to the foot of the podium. */
const PODIUM_BOTTOM = 626;
const ROW_HEIGHT = 108;

/** A button for a thumbs-up with the number of them. It is gold once the player has given one. */
const thumb = (place: Place, width = 128): NodeSpec => ({
  name: 'addGroup',
  ...at({ ...place, size: [width, 80] }),
  parts: pressable(),
  children: [
    skin('blueThumb', 'btn_blue_small', { size: [width, 56] }),
    skin('goldThumb', 'btn_gold_small', { size: [width, 56], active: false }),
    picture('addImg', '', { x: 30 - width / 2, y: 2, size: [34, 34] }),
    text('addLb', '', { x: 16, y: 2, size: [width - 58, 34], fontSize: 26, color: look.paper }),
  ],
});

const winner = (name: string): NodeSpec => ({
  name,
  parts: [use(QualifyHonourRankViewTopItem)],
  children: [
    picture('shadow', 'kit/shadow', { y: 2, size: [130, 34], opacity: 120 }),
    { name: 'playerModel', scale: 0.29, parts: [use(RoleSpine)] },
    { name: 'touchNode', ...at({ y: 60, size: [170, 200] }), parts: pressable() },
    text('playerName', '', { y: -26, size: [186, 36], fontSize: 25 }),
    text('playerStageName', '', { y: -56, size: [186, 28], fontSize: 20, color: '#8a5c35' }),
    thumb({ y: -100 }),
  ],
});

const row: NodeSpec = {
  name: 'honoured',
  size: [INNER, ROW_HEIGHT],
  parts: [use(QualifyHonourRankViewRankItem)],
  children: [
    skin('itemBg', 'card', { size: [INNER, ROW_HEIGHT] }),
    text('playerRank', '', { x: -262, size: [72, 44], fontSize: 30 }),
    playerHead('playerHeadNode', { x: -186, size: [80, 80] }),
    text('playerName', '', { x: -132, y: 18, size: [210, 36], align: 'left' }),
    text('playerStageName', '', {
      x: -132,
      y: -18,
      size: [210, 30],
      align: 'left',
      fontSize: 20,
      color: look.quiet,
    }),
    leagueBadge('league', { x: 126, size: [72, 72], plain: true }),
    thumb({ x: 230 }, 118),
  ],
};

const areas = tabs(
  'tabBar',
  { size: [0, TAB_SIZE[1]], gap: GAP },
  tabItem({ size: TAB_SIZE, fontSize: 24 }),
  EvenTabBarComponent,
);
const strip: NodeSpec = { ...areas, layout: { ...areas.layout, fitContent: true } };

/** The best players of an area: the first three on a podium, the others in a list. */
export default screen(
  'qualifyHonourRankView',
  [backdrop('hall', 136)],
  [
    scroll(
      'tabBarScrollView',
      {
        top: 212,
        center: [0, undefined],
        size: [4 * TAB_SIZE[0] + 3 * GAP, TAB_SIZE[1] + 4],
        horizontal: true,
      },
      strip,
    ),
    iconButton('lastBtn', 'kit/arrow_left', { top: 208, left: 0 }),
    iconButton('nextBtn', 'kit/arrow_right', { top: 208, right: 0 }),
    podium([winner('firstNode'), winner('secondNode'), winner('thirdNode')], { top: PODIUM_BOTTOM }),
    skin('hallPanel', 'panel', {
      top: PODIUM_BOTTOM + 4,
      bottom: 152,
      center: [0, undefined],
      size: [672, 498],
      children: [
        wideList('rankList', {
          cell: row,
          top: 32,
          bottom: 76,
          empty: emptyView('虚位以待', { icon: 'icon/trophy', height: 300 }),
        }),
        text('addLb_tips', '', { bottom: 24, center: [0, undefined], size: [INNER, 40], fontSize: 24 }),
      ],
    }),
    ribbon('荣耀殿堂', { top: 112 }),
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('closeBtn', { top: 16, right: 16 }),
  ],
);
