import { type NodeSpec, use } from '#engine/prefab/build';
import { FriendPetMainViewPetItem } from '#module/friendPet/items/FriendPetMainViewPetItem';
import { group, look, picture, playerHead, skin, text } from '../component';

const SIDE = 104;

/** A place for a pet: taken by a pet, free with a net, or locked with the stage that unlocks it. */
export const petPlace = (): NodeSpec => ({
  name: 'petPlace',
  size: [SIDE, SIDE + 16],
  parts: [use(FriendPetMainViewPetItem)],
  children: [
    skin('arrowImg', 'select', { size: [SIDE + 10, SIDE + 10], y: 8 }),
    skin('placeGround', 'card_sunk', { size: [SIDE, SIDE], y: 8 }),
    group('playerGroup', { y: 8, size: [SIDE, SIDE] }, [
      playerHead('playerHeadCompNode', { size: [SIDE, SIDE] }),
    ]),
    picture('freeNet', 'thing/pet_net', { size: [92, 60], x: 4, y: 14 }),
    picture('tipsImg', 'friendPet/ui/auto/chongwu_img_txzhuabu', { scale: 0.74, y: -44 }),
    picture('lockImg', 'kit/lock', { size: [40, 40], y: 32 }),
    text('unlockTxt', '', { size: [96, 56], y: -12, fontSize: 18, lineHeight: 24, color: look.quiet }),
    picture('identityImg', '', { scale: 0.9, y: -44 }),
    picture('redImg', 'kit/dot', { x: SIDE / 2 - 4, y: SIDE / 2 + 2 }),
  ],
});
