import * as FriendProto from '#proxy/proto/FriendProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { heartTreats } from '#rules/friends/treats';
import { demand } from '../ErrorCode';
import { adventureOf } from '../game/adventure/state';
import { enrich } from '../game/dev/richPlayer';
import { give } from '../game/entities';
import { catchPet, offerPets, rebel, release } from '../game/friendPets/catching';
import { partnersOf } from '../game/friendPets/work';
import {
  accept,
  acceptAll,
  applicantsOf,
  ask,
  begin,
  friendInfo,
  friendInfos,
  friendStateOf,
  leave,
  refuse,
} from '../game/friends/bonds';
import { friendsOf } from '../game/friends/book';
import { canInfo, capCans } from '../game/friends/cans';
import { recordsOf, tellNewFights } from '../game/friends/fights';
import { giveHeart, goodsInfoOf, takeHeart } from '../game/friends/hearts';
import { capture, fillShelf, giveUp, open } from '../game/friends/holding';
import { canInfosFor } from '../game/friends/sight';
import { stamina, staminaOf } from '../game/friends/stamina';
import { suggestions, suggestOthers } from '../game/friends/suggestions';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { everywhere, peopleOn, person } from '../game/people/index';
import { countDeed } from '../game/tasks/deeds';

const { FriendType: Relation, FriendGoodsOperation: Operation } = FriendProto;

const MAX_FOUND = 10;
const MAX_BLOCKED = 100;

const cansAndPower = (player: Player) => ({
  capCans: capCans(player.world, player.id),
  powerInfo: staminaOf(player),
});

const demandPerson = (player: Player, id: number) => {
  const other = person(player.world, id);
  demand(other);
  return other;
};

/** Takes and gives hearts. A repeated request changes nothing more. */
function exchange(player: Player, friends: readonly number[], isTaking: boolean, isGiving: boolean) {
  const { world, id } = player;
  const hearts = isTaking ? friends.filter((friend) => takeHeart(player, friend)).length : 0;
  if (isGiving) for (const friend of friends) giveHeart(world, id, friend);
  const rewards = heartTreats(adventureOf(player).record, hearts);
  return {
    clientReward: rewards.length ? give(player, rewards) : undefined,
    goodsList: friends.map((friend) => goodsInfoOf(world, id, friend)),
  };
}

enrich('Friend', (player) => {
  begin(player);
  fillShelf(player);
});

export default handlers(FriendProto, {
  GetFriendList(player) {
    begin(player);
    return { friendList: friendInfos(player, friendsOf(player, player.id), Relation.EFriendTypeNormal) };
  },

  /** Searches by a part of the name, or by the complete id. */
  SelectFriend(player, { condition }) {
    const wanted = condition.trim().toLowerCase();
    demand(wanted);
    const found = peopleOn(player).filter(({ role }) => {
      return `${role.id}` === wanted || role.name.toLowerCase().includes(wanted);
    });
    const friendList = found
      .slice(0, MAX_FOUND)
      .map((other) => friendInfo(other, Relation.EFriendTypeStranger));
    return { condition, friendList };
  },

  AddFriend(player, { friendId }) {
    const other = demandPerson(player, friendId);
    ask(player, other);
    return { friend: friendInfo(other, Relation.EFriendTypeApply) };
  },

  GetRequestList(player) {
    begin(player);
    return { requestList: friendInfos(player, applicantsOf(player), Relation.EFriendTypeApply) };
  },

  AgreeRequest(player, { friendId }) {
    if (!friendId) {
      acceptAll(player);
      return {};
    }
    accept(player, friendId);
    return {
      friend: friendInfo(demandPerson(player, friendId), Relation.EFriendTypeNormal),
      petCanInfo: canInfo(player.world, friendId),
    };
  },

  RejectRequest(player, { friendId }) {
    refuse(player, friendId);
    return { friendId };
  },

  DelFriend(player, { friendId }) {
    leave(player, friendId);
    return { friendId };
  },

  // --- gifts ---

  GetFriendGoodsInfo({ world, id }) {
    return {
      goodsList: friendsOf(everywhere(world), id).map((friend) => goodsInfoOf(world, id, friend)),
    };
  },

  OperateFriendGoods(player, { operationType, friendId, rewardType }) {
    demand(rewardType === FriendProto.FriendGiftType.Heart);
    const isForAll = operationType === Operation.QuickGetAndGiveOperation;
    const isBoth = isForAll || operationType === Operation.GetAndGiveOperation;
    const isTaking = isBoth || operationType === Operation.GetOperation;
    const isGiving = isBoth || operationType === Operation.GiveOperation;
    demand(isTaking || isGiving);
    // The other player may have ended the friendship since the client showed it.
    const friends = friendsOf(player, player.id).filter((id) => isForAll || id === friendId);
    return exchange(player, friends, isTaking, isGiving);
  },

  // --- the black list ---

  GetBlackList: (player) => ({
    blackList: friendInfos(player, friendStateOf(player).blocked, Relation.EFriendTypeBlack),
  }),

  JoinBlackList(player, { playerId }) {
    const other = demandPerson(player, playerId);
    const { blocked } = friendStateOf(player);
    demand(playerId !== player.id && blocked.length < MAX_BLOCKED);
    leave(player, playerId);
    refuse(player, playerId);
    if (!blocked.includes(playerId)) blocked.push(playerId);
    return { friend: friendInfo(other, Relation.EFriendTypeBlack) };
  },

  TickOutBlackList(player, { playerId }) {
    friendStateOf(player).blocked = friendStateOf(player).blocked.filter((id) => id !== playerId);
    return { playerId };
  },

  // --- suggested friends ---

  GetRecommendList: suggestions,
  RefreshRecommendList: suggestOthers,

  /** Does nothing but count for a task. */
  FakeFriendShare(player) {
    countDeed(player, TaskDeed.FriendShare);
    return {};
  },

  // --- cans ---

  GetFriendPetCanInfo(player) {
    begin(player);
    tellNewFights(player);
    return {
      friendInfos: canInfosFor(player),
      ...cansAndPower(player),
      ...partnersOf(player.world, player.id),
    };
  },

  CaptureCan(player, { playerId }) {
    capture(player, playerId);
    return cansAndPower(player);
  },

  OpenCan(player, { level }) {
    const changes = open(player, level);
    return { ...cansAndPower(player), ...changes };
  },

  GiveUpCan(player, { level }) {
    giveUp(player, level);
    return { capCans: cansAndPower(player).capCans };
  },

  BuyPower(player, { num }) {
    const clientCost = stamina.buy(player, num);
    return { clientCost, powerInfo: staminaOf(player) };
  },

  GetCanRecords: (player) => ({ records: recordsOf(player) }),

  // --- pets, for which `FriendPet` has more requests ---

  RefreshPetList: offerPets,

  ChalPetPlayer(player, { playerId }) {
    catchPet(player, playerId);
    return { ...partnersOf(player.world, player.id), powerInfo: staminaOf(player) };
  },

  ChalMaster(player) {
    rebel(player);
    return partnersOf(player.world, player.id);
  },

  FreePetPlayer(player, { playerId }) {
    release(player, playerId);
    return partnersOf(player.world, player.id);
  },
});
