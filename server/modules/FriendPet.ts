import * as FriendPetProto from '#proxy/proto/FriendPetProto';
import { enrich } from '../game/dev/richPlayer';
import { give } from '../game/entities';
import { askForHelp, catchPet, offerPets, play, rebel, release } from '../game/friendPets/catching';
import {
  deleteMail,
  happeningsOf,
  mailList,
  readMail,
  recordOf,
  revengeInfos,
} from '../game/friendPets/happenings';
import { like, newsOf } from '../game/friendPets/news';
import { liveAmongPets } from '../game/friendPets/samples';
import { petTries, timesInfo } from '../game/friendPets/state';
import { masterInfo, petInfos, takeCurrentPay, takePay, unpaidWorks } from '../game/friendPets/work';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import '../game/friendPets/pranks';

const MAX_RECORDS = 50;

/** Players who start with everything have a master, working pets and records. */
enrich('FriendPet', liveAmongPets);

/** The player's ties and tries. Replies with fewer fields send a part of them. */
const petReply = (player: Player) => ({
  master: masterInfo(player.world, player.id),
  petInfos: petInfos(player.world, player.id),
  timesInfo: timesInfo(player),
});

export default handlers(FriendPetProto, {
  GetFriendPetInfo: (player) => ({ ...petReply(player), workInfos: unpaidWorks(player.world, player.id) }),

  SelectPetList: offerPets,

  CatchPet(player, { playerId }) {
    catchPet(player, playerId);
    return petReply(player);
  },

  AskForHelp(player, { playerId }) {
    askForHelp(player, playerId);
    return petReply(player);
  },

  Rebel(player) {
    rebel(player);
    return petReply(player);
  },

  ReleasePet(player, { playerId }) {
    release(player, playerId);
    return petReply(player);
  },

  Interact(player, { playerId, id }) {
    const clientReward = give(player, play(player, playerId, id));
    return { clientReward, ...petReply(player) };
  },

  GetWorkRewards(player, { uuids }) {
    const clientReward = give(player, takePay(player.world, player.id, [...uuids]));
    return { clientReward, workInfos: unpaidWorks(player.world, player.id) };
  },

  GetCurWorkRewards(player, { playerId }) {
    const clientReward = give(player, takeCurrentPay(player.world, playerId, player.id));
    return { clientReward, ...petReply(player) };
  },

  BuyCatchTimes(player, { num }) {
    const clientCost = petTries.catches.buy(player, num);
    return { clientCost, timesInfo: timesInfo(player) };
  },

  // --- records and mail ---

  GetRecords: ({ world, id }) => ({
    petRecords: happeningsOf(world, id)
      .slice(0, MAX_RECORDS)
      .map((each) => recordOf(world, each)),
  }),

  GetRevengeList: (player) => ({ revengeInfos: revengeInfos(player) }),

  GetBroadcastRecords: newsOf,

  Like(player, { id }) {
    const clientReward = give(player, like(player, id));
    return { clientReward, ...newsOf(player) };
  },

  GetPetMailList: (player) => ({ mailList: mailList(player) }),

  ReadPetMail: (player, { uuid }) => ({ petMail: readMail(player, uuid) }),

  DelPetMail: (player, { uuid }) => ({ delList: deleteMail(player, uuid) }),
});
