import { type NodeSpec, use } from '#engine/prefab/build';
import { MvpItem } from '#module/guild_war/items/MvpItem';
import { MvpPopup } from '#module/guild_war/items/MvpPopup';
import { fill, group, playerHead, sideMenu, text } from '../component';

const [WIDTH, HEIGHT] = [214, 70];

const line: NodeSpec = {
  name: 'mvp_item',
  size: [WIDTH, HEIGHT],
  parts: [use(MvpItem)],
  children: [
    text('mvp_title', '', { size: [WIDTH - 20, 40], fontSize: 26 }),
    group('player_node', { size: [WIDTH, HEIGHT] }, [
      playerHead('playerHead', { size: [84, 84], scale: 0.7, x: 40 - WIDTH / 2 }),
      text('playerName', '', { x: 82 - WIDTH / 2, size: [WIDTH - 92, 60], align: 'left', lineHeight: 28 }),
    ]),
  ],
};

/** The best fighters of a guild, in a popup beside the button that opens it. Code fills its `MvpPopup`. */
export const mvpPopup = (): NodeSpec =>
  group('mvps', { ...fill(), parts: [use(MvpPopup)] }, sideMenu('mvp_gp', 'maskPanel', {}, line));
