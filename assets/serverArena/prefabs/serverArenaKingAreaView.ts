import { type NodeSpec, use } from '#engine/prefab/build';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { ServerArenaKingAreaTop3Item } from '#module/serverArena/items/ServerArenaKingAreaTop3Item';
import { ServerArenaKingAreaViewItem } from '#module/serverArena/items/ServerArenaKingAreaViewItem';
import {
  at,
  emptyView,
  fullPanel,
  INNER,
  look,
  picture,
  playerHead,
  podium,
  pressable,
  skin,
  text,
  wideList,
} from '../../component';

/** Distance from the panel's upper edge to the foot of the podium. */
const PODIUM_BOTTOM = 424;
const ROW_HEIGHT = 108;

const winner = (name: string): NodeSpec => ({
  name,
  parts: [use(ServerArenaKingAreaTop3Item)],
  children: [
    picture('shadow', 'kit/shadow', { y: 2, size: [130, 34], opacity: 120 }),
    { name: 'playerModel', scale: 0.26, parts: [use(RoleSpine)] },
    { name: 'touchNode', ...at({ y: 60, size: [170, 180] }), parts: pressable() },
    text('playerName', '', { y: -36, size: [186, 36], fontSize: 25 }),
    text('playerFight', '', { y: -74, size: [186, 30], fontSize: 20, color: '#8a5c35' }),
    text('playerScore', '', { y: -108, size: [186, 34], fontSize: 24 }),
  ],
});

const left = { x: -132, align: 'left' } as const;
const row: NodeSpec = {
  name: 'king',
  size: [INNER, ROW_HEIGHT],
  parts: [use(ServerArenaKingAreaViewItem)],
  children: [
    skin('itemBg', 'card', { size: [INNER, ROW_HEIGHT] }),
    text('playerRank', '', { x: -262, size: [72, 44], fontSize: 30 }),
    playerHead('playerHead', { x: -186, size: [80, 80] }),
    text('playerName', '', { ...left, y: 18, size: [260, 36] }),
    text('playerFight', '', { ...left, y: -18, size: [260, 30], fontSize: 20, color: look.quiet }),
    text('scoreWords', '积分', { x: 224, y: 20, size: [120, 30], fontSize: 20, color: look.quiet }),
    text('playerScore', '', { x: 224, y: -14, size: [120, 36], fontSize: 26 }),
  ],
};

export default fullPanel('serverArenaKingAreaView', '王者之巅', [
  picture('light', 'kit/glow_gold', { top: 60, center: [0, undefined], size: [560, 380], opacity: 150 }),
  podium([winner('player1'), winner('player2'), winner('player3')], { top: PODIUM_BOTTOM }),
  wideList('rankList', {
    cell: row,
    top: PODIUM_BOTTOM + 16,
    bottom: 32,
    empty: emptyView('虚位以待', { icon: 'icon/crown', height: 300 }),
  }),
]);
