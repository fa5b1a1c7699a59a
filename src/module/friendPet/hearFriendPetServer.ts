import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { FriendPetProxy } from '#proxy/proxy/FriendPetProxy';
import { FriendProxy } from '#proxy/proxy/FriendProxy';
import type { FriendPetModule } from './FriendPetModule';
import { FriendPetModuleEventType as Event } from './FriendPetModuleEventType';
import { friendPetRequests, type ReadAll } from './friendPetRequests';

/** Stores what the server sends. Changes by a fight for a pet wait until the player has watched it. */
export function hearFriendPetServer(store: FriendPetModule, afterFight: (tell: () => void) => void): void {
  hearOfPets(store, afterFight);
  hearOfWork(store, afterFight);
  hearOfNews(store);
  hearOfLetters(store);
}

function hearOfPets(store: FriendPetModule, afterFight: (tell: () => void) => void): void {
  const proxy = FriendPetProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetFriendPetInfoR', (_, [{ master, petInfos, timesInfo, workInfos }]) =>
    afterFight(() => {
      store.updateMasterInfo(master);
      store.updatePetInfos(petInfos);
      store.updateTimesInfo(timesInfo);
      store.updateEndWorkList(workInfos);
    }),
  );
  proxy.listen('SelectPetListR', (_, [{ petInfos, lRefreshDt }]) => {
    store.updateSelectPetList(petInfos);
    store.updateSelectPetPullTime(lRefreshDt);
  });
  proxy.listen('CatchPetR', (_, [{ petInfos, timesInfo }]) =>
    afterFight(() => {
      store.updateCurCachePetInfo(petInfos);
      store.updatePetInfos(petInfos);
      store.updateTimesInfo(timesInfo);
      store.updateSelectPetList();
    }),
  );
  for (const reply of ['AskForHelpR', 'RebelR'] as const) {
    proxy.listen(reply, (_, [{ master, timesInfo }]) =>
      afterFight(() => {
        // This fight was for the player's own freedom, not for a pet.
        store.curCachePetInfo = undefined;
        store.updateMasterInfo(master);
        store.updateTimesInfo(timesInfo);
      }),
    );
  }
  // The friends' protocol can catch pets as well, but its reply doesn't tell since when they work.
  FriendProxy.Ins.listen('ChalPetPlayerR', () => friendPetRequests.all());
  proxy.listen('ReleasePetR', (_, [{ petInfos }]) => store.updatePetInfos(petInfos));
  proxy.listen('InteractR', (_, [{ clientReward, master, petInfos, timesInfo }]) => {
    // The panel that the caller opens shows the reward.
    parser.handleClientRewardAndCost(clientReward, undefined, false);
    store.updateMasterInfo(master);
    store.updatePetInfos(petInfos);
    store.updateTimesInfo(timesInfo);
  });
  proxy.listen('MasterChangeP', (_, [{ master }]) => afterFight(() => store.updateMasterInfo(master)));
  proxy.listen('BuyCatchTimesR', (_, [{ clientCost, timesInfo }]) => {
    parser.handleClientRewardAndCost(undefined, clientCost);
    store.updateTimesInfo(timesInfo);
  });
}

function hearOfWork(store: FriendPetModule, afterFight: (tell: () => void) => void): void {
  const proxy = FriendPetProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetWorkRewardsR', (_, [{ clientReward, workInfos }]) => {
    parser.handleClientRewardAndCost(clientReward);
    store.updateEndWorkList(workInfos);
  });
  proxy.listen('GetCurWorkRewardsR', (_, [{ clientReward, petInfos }]) => {
    parser.handleClientRewardAndCost(clientReward);
    store.updatePetInfos(petInfos);
  });
  proxy.listen('WorkEndP', (_, [push]) => afterFight(() => store.onWorkEndPPush(push)));
  proxy.listen('WorkNewRecordP', (_, [push]) => afterFight(() => store.addInteractRecord(push)));
}

function hearOfNews(store: FriendPetModule): void {
  const proxy = FriendPetProxy.Ins;
  proxy.listen('GetBroadcastRecordsR', (_, [{ countInfo, records }]) => {
    store.updateLikeCountInfo(countInfo);
    store.updateBroadcastList(records);
  });
  proxy.listen('LikeR', (_, [{ clientReward, countInfo, records }]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
    store.updateLikeCountInfo(countInfo);
    store.updateBroadcastList(records);
  });
  proxy.listen('GetRevengeListR', (_, [reply, args]) =>
    store.dispatchEvent(Event.GetRevengeListRResponse, reply, ...args),
  );
}

function hearOfLetters(store: FriendPetModule): void {
  const proxy = FriendPetProxy.Ins;
  proxy.listen('GetPetMailListR', (_, [{ mailList }]) => store.updateMailByList(mailList, true));
  proxy.listen('ReadPetMailR', (_, [{ petMail }, [first]]) => {
    if ((first as Partial<ReadAll> | undefined)?.readAll) store.readAllMail();
    // A late reply doesn't tell whether all letters were asked for, or one that is gone.
    else if (!petMail) friendPetRequests.letters();
    else {
      store.addOrUpdateMail(petMail);
      store.dispatchEvent(Event.ReadPetMailRResponse, petMail);
    }
  });
  proxy.listen('DelPetMailR', (_, [{ delList }]) => {
    store.delMailByList(delList);
    store.dispatchEvent(Event.DelPetMailRResponse, delList);
  });
  proxy.listen('NewMailP', (_, [{ newMail }]) => store.addOrUpdateMail(newMail));
}
