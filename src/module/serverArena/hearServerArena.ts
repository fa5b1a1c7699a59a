import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { showInPassing } from '#module/season_arena/showInPassing';
import type { ChalPlayer_ServerArena_S2C } from '#proxy/proto/ServerArenaProto';
import { ServerArenaProxy } from '#proxy/proxy/ServerArenaProxy';
import type { ServerArenaModule } from './ServerArenaModule';
import { ServerArenaModuleEventType } from './ServerArenaModuleEventType';

const idsOf = (opponents: Iterable<ChalPlayer_ServerArena_S2C>): string =>
  Array.from(opponents, ({ baseInfo }) => baseInfo?.playerId).join();

/** Passes the server's messages to the arena's store. The changes of a fight wait until it has been watched. */
export function hearServerArena(store: ServerArenaModule, afterFight: (tell: () => void) => void): void {
  const proxy = ServerArenaProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetServerArenaInfoR', (_, [{ info, inWar, warType, chalList }, [request]]) => {
    // On a new day or after a reconnect, the list stays as it is if the server offers the same opponents.
    const { refreshChallengeList = true } = Object(request) as { refreshChallengeList?: boolean };
    afterFight(() => {
      store.updateServerArenaInfo(info);
      store.inWar = inWar;
      store.warType = warType;
      if (refreshChallengeList || idsOf(chalList) !== idsOf(store.chalList)) store.updateChalList(chalList);
    });
  });
  proxy.listen('RefreshR', (_, [{ chalList }]) => {
    afterFight(() => {
      store.updateChalList(chalList);
      store.dispatchEvent(ServerArenaModuleEventType.RefreshRResponse);
    });
  });
  proxy.listen('ChallengeR', (_, [{ info, extInfo, chalList, clientReward }]) => {
    parser.handleClientRewardAndCost(clientReward, undefined, false);
    afterFight(() => {
      showInPassing(clientReward);
      store.updateServerArenaInfo(info);
      store.updateChalList(chalList);
    });
    store.updateExtInfo(extInfo);
  });
  for (const replyName of ['BuyChallengeCountR', 'UseCountItemR'] as const) {
    proxy.listen(replyName, (_, [{ info, clientCost }]) => {
      parser.handleClientRewardAndCost(undefined, clientCost, false);
      afterFight(() => store.updateServerArenaInfo(info));
    });
  }
  proxy.listen('GetBattleRecordR', (_, [reply]) => {
    store.dispatchEvent(ServerArenaModuleEventType.GetBattleRecordRResponse, reply);
  });
}
