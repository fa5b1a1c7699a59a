import { type NodeSpec, use } from '#engine/prefab/build';
import { FriendPlace } from '#module/hangup/view/earnings/FriendPlace';
import { button, hugPanel, look, picture, playerHead, rows, share, skin, text } from '../../../component';

const WIDTH = 536;
const SIDE = share(5, WIDTH);

const place: NodeSpec = {
  name: 'place',
  size: [SIDE, SIDE],
  parts: [use(FriendPlace)],
  children: [
    skin('free', 'card_sunk', {
      size: [SIDE, SIDE],
      children: [picture('plus', 'icon/bust-in-silhouette', { size: [56, 56], opacity: 120 })],
    }),
    playerHead('friend', { size: [SIDE, SIDE], active: false }),
  ],
};

export default hugPanel('hangupOfflineAddFriendView', { width: 600, title: '好友助力', gap: 22, top: 92 }, [
  text('friendWords', '邀请好友一起冒险，人多力量大！', { size: [WIDTH, 64], fontSize: 26 }),
  rows('friends', {
    size: [WIDTH, SIDE],
    horizontal: true,
    gap: 12,
    justify: 'center',
    cell: place,
  }),
  text('lb_friends', '', { size: [WIDTH, 32], color: look.quiet }),
  button('btn_invite', '邀请好友', { kind: 'gold', size: [320, 92] }),
]);
