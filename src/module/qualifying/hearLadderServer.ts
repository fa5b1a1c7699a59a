import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { QualifyingProxy } from '#proxy/proxy/QualifyingProxy';
import type { QualifyingModule } from './QualifyingModule';
import { QualifyingModuleEventType } from './QualifyingModuleEventType';

/** Passes the server's messages to the ladder's store. Rewards and costs are applied before the record. */
export function hearLadderServer(store: QualifyingModule): void {
  const proxy = QualifyingProxy.Ins;
  proxy.listen('GetClientInfoR', (_, [{ player, areaId, areas, thumbsUpRecord }]) => {
    store.takeInfo(player);
    store.updateArea(areaId);
    store.updateAreaTotalNum(areas);
    store.updateAddHistoryList(thumbsUpRecord);
  });
  for (const claim of [
    'ReceiveBattleTimesRewardR',
    'ReceiveHLevelRewardR',
    'ReceiveHangUpRewardsR',
  ] as const) {
    proxy.listen(claim, (_, [{ clientReward, player }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
      store.takeInfo(player);
    });
  }
  proxy.listen('BuyBattleTimesR', (_, [{ clientCost, player }]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost, false);
    store.takeInfo(player);
  });
  proxy.listen('StartMatchR', (_, [{ err, battleRecord }]) => {
    if (err) store.dispatchEvent(QualifyingModuleEventType.MatchFail);
    else store.acceptMatch(battleRecord);
  });
  proxy.listen('GetPublicRobotR', (_, [reply, args]) => {
    store.dispatchEvent(QualifyingModuleEventType.PublicRobotR, reply, ...args);
  });
  proxy.listen('GetRankByAreaIdR', (_, [reply, [area]]) => {
    if (area) store.updateRankData(Number(area), reply);
  });
  proxy.listen('ThumbsUpPlayerR', (_, [{ clientReward, thumbsUpRecord, rankThumbsUpRecordMap }, args]) => {
    if (clientReward) EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
    store.updateAddInfo(thumbsUpRecord, rankThumbsUpRecordMap, args);
  });
}
