import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { PetReocrd_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetRecordType } from '#proxy/proto/FriendProto';
import { RecordWatchIdentity } from './FriendPetEnum';
import { FriendPetModule } from './FriendPetModule';
import { FriendPetUtil } from './FriendPetUtil';
import { FriendPetChallengePanel, FriendPetRebalPanel } from './views';

/** Opens the panel before a fight to catch a player, or to rebel if that is the player's own master. */
export function challenge(playerId: number): void {
  if (FriendPetModule.Ins.isMyMaster(playerId)) UIMgr.Ins.open(FriendPetRebalPanel, UILayerType.View);
  else UIMgr.Ins.open(FriendPetChallengePanel, UILayerType.View, { playerId });
}

/** Id of the player whom a master can fight because of a record; 0 if there is none, or they are a pet already. */
export function targetOf(record: PetReocrd_FriendPet_S2C): number {
  const isWon = (record.result || BattleOutcome.EBattleResultWin) === BattleOutcome.EBattleResultWin;
  if (!isWon || FriendPetUtil.getRecordIdentity(record) !== RecordWatchIdentity.Master) return 0;
  const { AskHelp, Rebel, CatchPet1, CatchPet2 } = PetRecordType;
  const target = record.type === AskHelp ? record.other : record.pet;
  const isMeant = [AskHelp, Rebel, CatchPet1, CatchPet2].includes(record.type);
  const playerId = (isMeant && target?.playerId) || 0;
  return FriendPetModule.Ins.isMyPet(playerId) ? 0 : playerId;
}
