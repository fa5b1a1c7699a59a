import { FriendCansLO } from '#config/table/friends';
import { TimerManager } from '#core/utils/time/TimerManager';
import { PopMgr } from '#framework/view/PopMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { CaptureCanR_Friend_S2C } from '#proxy/proto/FriendProto';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import { MailProxy } from '#proxy/proxy/MailProxy';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { FriendEventType } from './FriendEventType';
import type { FriendModule } from './FriendModule';

/** Stores what the server sends. Changes by a fight over a can wait until the player has watched it. */
export function hearFriendServer(store: FriendModule, afterFight: (tell: () => void) => void): void {
  hearOfPeople(store);
  hearOfCans(store, afterFight);
  hearOfPets(store, afterFight);
}

function hearOfPeople(store: FriendModule): void {
  const proxy = FriendProxy.Ins;
  const parser = EntityDataParser.Ins;
  const friendOf = (args: unknown[]) => (args[0] as { friendId?: number } | undefined)?.friendId;

  proxy.listen('GetFriendListR', (_, [{ friendList }]) => store.updateFriendList(friendList, true));
  proxy.listen('GetRequestListR', (_, [{ requestList }]) => store.updateRequestList(requestList, true));
  proxy.listen('GetRecommendListR', (_, [reply]) => store.updateRecommendList(reply));
  proxy.listen('RefreshRecommendListR', (_, [reply]) => {
    parser.handleClientRewardAndCost(undefined, reply.clientCost);
    store.updateRecommendList(reply);
  });
  proxy.listen('AddFriendR', (_, [, args]) => store.deleteRecommendById(friendOf(args) ?? 0));
  proxy.listen('AgreeRequestR', (_, [{ friend, petCanInfo }]) => {
    if (!friend?.baseInfo) {
      store.updateRequestList([], true);
      return;
    }
    store.updateFriend(friend);
    store.addCanList(petCanInfo);
    store.deleteRequestPlayer(friend.baseInfo.playerId);
  });
  proxy.listen('RejectRequestR', (_, [{ friendId }, args]) => {
    if (friendOf(args) === 0) store.updateRequestList([], true);
    else store.deleteRequestPlayer(friendId);
  });
  // Blocking a player removes their friend request.
  MailProxy.Ins.listen('JoinMailBlackListR', (_, [{ blackList }]) => {
    for (const { baseInfo } of [...store.requestList]) {
      if (baseInfo && blackList.includes(baseInfo.playerId)) store.deleteRequestPlayer(baseInfo.playerId);
    }
  });
  proxy.listen('DelFriendR', (_, [{ friendId }]) => store.deleteFriend(friendId));
  proxy.listen('NewRequestP', (_, [{ requestInfo }]) => store.updateRequestPlayer(requestInfo));
  proxy.listen('AgreeRequestP', (_, [{ friendInfo, petCanInfo }]) => {
    store.updateFriend(friendInfo);
    store.addCanList(petCanInfo);
    store.deleteRequestPlayer(friendInfo?.baseInfo?.playerId ?? 0);
  });
  proxy.listen('DelFriendP', (_, [{ friendId }]) => store.deleteFriend(friendId));
  proxy.listen('FriendInfoP', (_, [{ friendList, requestList, petCanInfos }]) => {
    store.updateFriendList(friendList);
    store.updateRequestList(requestList);
    store.updateFriendCanList(petCanInfos);
  });

  proxy.listen('GetFriendGoodsInfoR', (_, [{ goodsList }]) => store.updateGoodList(goodsList, true));
  proxy.listen('OperateFriendGoodsR', (_, [{ clientReward, clientCost, goodsList }]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost);
    store.updateGoodList(goodsList);
  });
  proxy.listen('OperateFriendGoodP', (_, [{ goodsInfo }]) => {
    store.updateGood(goodsInfo);
    store.tellGifts();
  });

  proxy.listen('GetBlackListR', (_, [{ blackList }]) => store.updateBlackList(blackList, true));
  proxy.listen('JoinBlackListR', (_, [{ friend }]) => {
    store.deleteFriend(friend?.baseInfo?.playerId ?? 0);
    store.updateBlackPlayer(friend);
  });
  proxy.listen('TickOutBlackListR', (_, [{ playerId }]) => store.deleteBlackPlayer(playerId));
}

function hearOfCans(store: FriendModule, afterFight: (tell: () => void) => void): void {
  const proxy = FriendProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetFriendPetCanInfoR', (_, [reply]) => afterFight(() => store.updateCanInfo(reply)));
  proxy.listen('PetCanInfoP', (_, [{ friendInfos }]) => afterFight(() => store.updateCanList(friendInfos)));
  proxy.listen('CaptureCanR', (_, [reply]) => afterFight(() => onCapture(store, reply)));
  proxy.listen('OpenCanR', (_, [{ capCans, powerInfo, clientReward, clientCost }]) => {
    afterFight(() => {
      store.updateSelfCanList(capCans);
      store.updatePowerInfo(powerInfo);
    });
    parser.handleClientRewardAndCost(clientReward, clientCost);
  });
  proxy.listen('GiveUpCanR', (_, [{ capCans }]) => afterFight(() => store.updateSelfCanList(capCans)));
  proxy.listen('GetCanRecordsR', (_, [{ records }]) => {
    afterFight(() => {
      store.records = records;
    });
  });
  proxy.listen('NewCanRecordP', (_, [{ records }]) => {
    afterFight(() => {
      store.addRecordList(records);
      store.addRecordFlag = true;
    });
  });
}

/** Tells when the new can opens: it is the one whose level the player didn't hold before. */
function onCapture(store: FriendModule, { powerInfo, capCans }: CaptureCanR_Friend_S2C): void {
  const held = new Set(store.selfCans.map(({ canInfo }) => canInfo.level));
  store.updatePowerInfo(powerInfo);
  store.updateSelfCanList(capCans);
  const taken = store.selfCans.findLast(({ canInfo }) => !held.has(canInfo.level))?.canInfo;
  if (!taken) return;
  const seconds = taken.totalDt || readJson(FriendCansLO.get(taken.level)?.openDts)?.at(-1);
  PopMgr.Ins.show(i18n('占领成功，${0}后既可领取', TimerManager.getFormatBySecond3(seconds)));
}

/** Pets in this protocol, and the stamina, which catching them costs, too. */
function hearOfPets(store: FriendModule, afterFight: (tell: () => void) => void): void {
  const proxy = FriendProxy.Ins;
  const tellPets = () => store.dispatchEvent(FriendEventType.PET_UPDATE);
  proxy.listen('PowerInfoP', (_, [{ powerInfo }]) => afterFight(() => store.updatePowerInfo(powerInfo)));
  proxy.listen('BuyPowerR', (_, [{ powerInfo, clientCost }]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost);
    afterFight(() => {
      store.updatePowerInfo(powerInfo);
      tellPets();
    });
  });
  proxy.listen('ChalPetPlayerR', (_, [{ powerInfo, petPlayers }]) => {
    store.petFetchPlayers.clear();
    store.updatePowerInfo(powerInfo);
    store.updatePetPlayers(petPlayers);
    tellPets();
  });
  proxy.listen('ChalMasterR', (_, [{ err, master }]) => {
    if (err) return;
    store.updateMasterId(master);
    tellPets();
  });
  proxy.listen('FreePetPlayerR', (_, [, args]) => {
    store.deletePetPlayers((args[0] as { playerId?: number } | undefined)?.playerId ?? 0);
    tellPets();
  });
  proxy.listen('PetMasterP', (_, [{ master, petPlayers }]) => {
    store.updateMasterId(master);
    store.updatePetPlayers(petPlayers);
    tellPets();
  });
  proxy.listen('RefreshPetListR', (_, [reply]) => store.updateSelectPet(reply));
}
