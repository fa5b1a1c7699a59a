import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { playerTies } from '#module/player/playerTies';
import { Feature } from '#proxy/proto/CommonProto';
import { challenge } from './challenge';
import { FriendPetModule } from './FriendPetModule';
import { FriendPetUtil } from './FriendPetUtil';
import { FriendPetRebalPanel } from './views';

const pets: typeof playerTies.pets = {
  get workReward() {
    return FriendPetModule.Ins.workReward;
  },
  master: () => FriendPetModule.Ins.master?.baseInfo?.playerId,
  isOpen: (player) => FriendPetUtil.isFriendPetOpen(player),
  rebel: () => UIMgr.Ins.open(FriendPetRebalPanel, UILayerType.View),
  challenge: (playerId) => challenge(playerId),
};
// Players' cards don't mention pets before they are unlocked.
Object.defineProperty(playerTies, 'pets', {
  get: () => (UnlockMgr.Ins.checkPass(Feature.FriendPet).allow ? pets : undefined),
});
