import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType } from '#proxy/proto/CommonProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import type { CastFacts } from './debugLine';
import { FishingEventType } from './FishingEventType';
import type { FishingModule } from './FishingModule';

/** Hands the server's messages to the store. Costs are booked before the rest of a reply. */
export function hearFishingServer(store: FishingModule): void {
  hearOfCatches(store);
  hearOfGrowth(store);
  hearOfBook(store);
}

function hearOfCatches(store: FishingModule): void {
  const proxy = FishingProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetFishingSystemInfoR', (_, [{ fishingInfo, fishEquipList }]) => {
    store.updateFishingInfo(fishingInfo);
    store.updateFishingEquipsInfo(fishEquipList);
    store.resumeHosting();
  });
  proxy.listen('FishingR', (_, [reply]) => {
    parser.handleClientRewardAndCost(undefined, reply.clientCost, false);
    store.updateFishingResult(reply);
  });
  proxy.listen('SellFishR', (_, [{ fishingInfo, clientReward, removeUuids }, [, delay]]) => {
    if (delay === true) store.delayHandleReward(clientReward);
    // An array collects the prices of several sales, which the caller credits together.
    else if (!Array.isArray(delay)) parser.handleClientRewardAndCost(clientReward);
    else if (clientReward) delay.push(clientReward);
    store.updateFishingInfo(fishingInfo);
    store.updateFishChanged(undefined, removeUuids);
    store.pauseHostFishing = false;
  });
  proxy.listen('PlaceFishR', (_, [{ fishingInfo, fishList }]) => {
    store.updateFishingInfo(fishingInfo);
    store.updateFishChanged(fishList);
    store.pauseHostFishing = false;
  });
  proxy.listen('FishingDailyTaskCommitR', (_, [{ fishingInfo }]) => {
    store.updateFishingInfo(fishingInfo);
    store.dispatchEvent(FishingEventType.FishingCommitOrderSuccess);
  });
  proxy.listen('GetFishListR', (_, [reply]) => {
    parser.settle(EntityType.EEntityTypeFish);
    store.updateFishList(reply);
  });
  proxy.listen('FishListP', (_, [{ fishList, removeUuids }]) =>
    store.updateFishChanged(fishList, removeUuids),
  );
  proxy.listen('FishingDebugInfoP', (_, [{ info }]) =>
    store.addFishingDebugInfo(JSON.parse(info) as CastFacts),
  );
}

function hearOfGrowth(store: FishingModule): void {
  const proxy = FishingProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('UpLevelR', (_, [{ clientCost, fishingInfo }]) => {
    parser.handleClientRewardAndCost(undefined, clientCost, false);
    store.updateFishingInfo(fishingInfo);
  });
  proxy.listen('UseBaitR', (_, [{ fishingInfo }]) => {
    if (fishingInfo) store.changeFishingInfo({ bait: fishingInfo.bait });
  });
  for (const news of ['FishingEquipUpGradeR', 'FishingEquipRefreshAttrR'] as const) {
    proxy.listen(news, (_, [{ clientCost, fishEquip }]) => {
      parser.handleClientRewardAndCost(undefined, clientCost, false);
      store.updateFishingEquipInfo(fishEquip);
    });
  }
  proxy.listen('FishingEquipSaveAttrR', (_, [{ fishEquip }]) => store.updateFishingEquipInfo(fishEquip));
  for (const news of ['FishingToGroundR', 'UpgradeFishingLevelR'] as const) {
    proxy.listen(news, (_, [{ fishingInfo }]) => store.updateFishingInfo(fishingInfo));
  }
  proxy.listen('FishingLevelUpP', (_, [{ fishingLevel, fishingExp }]) =>
    store.updateFishingExpAndLevel(fishingExp, fishingLevel),
  );
  proxy.listen('FishingPowerP', (_, [{ power }]) => store.changeFishingInfo({ power }));
  proxy.listen('BuyPowerR', (_, [{ powerInfo, clientCost }]) => {
    parser.handleClientRewardAndCost(undefined, clientCost);
    if (powerInfo) store.updatePowerInfo(powerInfo.power, powerInfo.recoverDt);
  });
}

function hearOfBook(store: FishingModule): void {
  const proxy = FishingProxy.Ins;
  proxy.listen('GetFishingHistoryInfoR', (_, [{ historyList }]) =>
    store.updateFishingHistoryList(historyList),
  );
  proxy.listen('ActiveHandBookR', (_, [{ fishingInfo }, args]) => {
    store.updateFishingInfo(fishingInfo);
    store.dispatchEvent(FishingEventType.FishingHandBookUpdate, args);
  });
  proxy.listen('GetHandbookTargetRewardR', (_, [{ clientReward, targetList }]) => {
    // An empty list means that it hasn't changed.
    if (targetList.length) store.changeFishingInfo({ targetList });
    EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
    store.dispatchEvent(FishingEventType.GetHandbookTargetRewardRResponse);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHandBookEntranceNew);
  });
}
