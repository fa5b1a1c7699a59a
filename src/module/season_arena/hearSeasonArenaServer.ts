import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { SeasonArenaProxy } from '#proxy/proxy/SeasonArenaProxy';
import type { SeasonArenaModule } from './SeasonArenaModule';
import { showInPassing } from './showInPassing';

/** Passes the server's messages to the arena's store. The changes of a fight wait until it has been watched. */
export function hearSeasonArenaServer(
  store: SeasonArenaModule,
  afterFight: (tell: () => void) => void,
): void {
  const proxy = SeasonArenaProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetSeasonArenaInfoR', (_, [{ info }]) => {
    afterFight(() => {
      store.info = info;
    });
  });
  proxy.listen('RefreshR', (_, [{ chalList }]) => {
    afterFight(() => {
      store.chalList = chalList;
    });
  });
  proxy.listen('ChallengeR', (_, [{ clientCost, clientReward, extInfo, info, chalList }]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost, false);
    afterFight(() => {
      showInPassing(clientReward);
      store.info = info;
      store.chalList = chalList;
    });
    store.extInfo = extInfo;
  });
  proxy.listen('BuyChallengeCountR', (_, [{ clientCost, clientReward }]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost);
  });
  proxy.listen('GetBattleRecordR', (_, [{ records }]) => {
    store.records = records;
  });
}
