import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { takeInPassing } from '#module/season_arena/takeInPassing';
import { ServerArenaProxy } from '#proxy/proxy/ServerArenaProxy';
import type { ServerArenaModule } from './ServerArenaModule';
import { ServerArenaModuleEventType } from './ServerArenaModuleEventType';

/** What the arena hears from the server. What a fight has changed shows once it has been watched. */
export function hearServerArena(store: ServerArenaModule, afterFight: (tell: () => void) => void): void {
  const proxy = ServerArenaProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetServerArenaInfoR', (_, [{ info, inWar, warType, chalList }, [wish]]) => {
    // On a new day the opponents stay, where there are any.
    const { refreshChallengeList = true } = Object(wish) as { refreshChallengeList?: boolean };
    afterFight(() => {
      store.updateServerArenaInfo(info);
      store.inWar = inWar;
      store.warType = warType;
      if (refreshChallengeList || !store.chalList.length) store.updateChalList(chalList);
    });
  });
  proxy.listen('RefreshR', (_, [{ chalList }]) => {
    store.updateChalList(chalList);
    store.dispatchEvent(ServerArenaModuleEventType.RefreshRResponse);
  });
  proxy.listen('ChallengeR', (_, [{ info, extInfo, chalList, clientReward }]) => {
    afterFight(() => {
      takeInPassing(clientReward);
      store.updateServerArenaInfo(info);
      store.updateChalList(chalList);
    });
    store.updateExtInfo(extInfo);
  });
  for (const gained of ['BuyChallengeCountR', 'UseCountItemR'] as const) {
    proxy.listen(gained, (_, [{ info, clientCost }]) => {
      parser.handleClientRewardAndCost(undefined, clientCost, false);
      store.updateServerArenaInfo(info);
    });
  }
  proxy.listen('GetBattleRecordR', (_, [reply]) => {
    store.dispatchEvent(ServerArenaModuleEventType.GetBattleRecordRResponse, reply);
  });
}
