import { samples } from '#framework/view/samples';
import { FriendModule } from '#module/friend/FriendModule';
import { PlayerModule } from '#module/player/PlayerModule';
import {
  EntityInfo_FriendPet_S2C,
  PetInfo_FriendPet_S2C,
  RevengeInfo_FriendPet_S2C,
  WorkInfo_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { PetIdentity } from '#proxy/proto/FriendProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { List } from '#runtime/List';
import { FriendPetModule } from './FriendPetModule';
import * as views from './views';

const HOUR = 3600;
const now = () => Math.floor(Date.now() / 1000);
const friend = (place: number) => FriendModule.Ins.friendList[place]?.baseInfo;

const gold = (num: number) => Object.assign(new SReward_GameDef_S2C(), { type: 1, code: 2, num });

/** A pet of the player; made up if there is none. */
function pet(): PetInfo_FriendPet_S2C {
  const store = FriendPetModule.Ins;
  if (!store.petInfos.length) {
    store.updatePetInfos([
      Object.assign(new PetInfo_FriendPet_S2C(), { baseInfo: friend(0), catchDt: now() }),
    ]);
  }
  return store.petInfos[0];
}

export default samples(views, {
  FriendPetChallengePanel: () => ({ playerId: friend(1)?.playerId ?? 7 }),
  FriendPetArrestSuccPanel: () => ({ playerName: friend(0)?.name ?? 'Panda' }),
  FriendPetGetWorkRewardPanel: () => ({
    workInfo: Object.assign(new WorkInfo_FriendPet_S2C(), {
      uuid: 'sample',
      identity: PetIdentity.Master,
      baseInfo: friend(0),
      reason: 0,
      startDt: now() - 5 * HOUR,
      endDt: now() - HOUR,
      rewards: List.of(gold(12600)),
    }),
  }),
  FriendPetInteractPanel: () => ({ identity: PetIdentity.Master, playerInfo: pet() }),
  FriendPetInteractDetailPanel: () => ({
    id: 1,
    identity: PetIdentity.Master,
    petName: friend(0)?.name ?? 'Panda',
    masterName: PlayerModule.Ins.playerInfo?.name ?? '',
    reward: Object.assign(new SClientReward_GameDef_S2C(), { money: List.of(gold(3200)) }),
  }),
  FriendPetRevengePanel: () => ({
    infos: [1, 2].map((place) =>
      Object.assign(new RevengeInfo_FriendPet_S2C(), {
        baseInfo: friend(place),
        dt: now() - place * HOUR,
        pet: Object.assign(new EntityInfo_FriendPet_S2C(), {
          playerId: friend(0)?.playerId ?? 0,
          name: friend(0)?.name ?? '',
        }),
      }),
    ),
  }),
  FriendPetMailDetailPanel: () => {
    const mails = [...FriendPetModule.Ins.mailDic].map(([, mail]) => mail);
    return { uuid: (mails.find(({ battleUuid }) => battleUuid) ?? mails[0])?.uuid ?? '' };
  },
});
