import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CanyonProxy } from '#proxy/proxy/CanyonProxy';
import type { CanyonModule } from './CanyonModule';

/** Passes the server's messages about the canyon on to its store. */
export function hearCanyonServer(store: CanyonModule): void {
  const proxy = CanyonProxy.Ins;
  const parser = EntityDataParser.Ins;
  proxy.listen('GetCanyonInfoR', (_, [{ stageInfo, heroList, buffInfo }]) => {
    store.takeHeroes(heroList);
    store.takeTalents(buffInfo);
    store.takeStage(stageInfo);
  });

  for (const message of ['StartRoundR', 'ChallengeR', 'CanyonStageInfoP'] as const) {
    proxy.listen(message, (_, [{ stageInfo }]) => store.takeStage(stageInfo));
  }
  for (const message of ['SweepR', 'GetStageRewardR'] as const) {
    proxy.listen(message, (_, [{ stageInfo, clientReward }]) => {
      parser.handleClientRewardAndCost(clientReward);
      store.takeStage(stageInfo);
    });
  }
  proxy.listen('BuyChallengeNumR', (_, [{ stageInfo, clientCost }]) => {
    parser.handleClientRewardAndCost(undefined, clientCost);
    store.takeStage(stageInfo);
  });

  for (const message of ['PutHeroOnR', 'PutHeroDownR', 'ChangeFormationR', 'CanyonHeroListP'] as const) {
    proxy.listen(message, (_, [{ heroList }]) => store.takeHeroes(heroList));
  }

  for (const message of ['ChooseBuffR', 'RefreshBuffR', 'CanyonBuffInfoP'] as const) {
    proxy.listen(message, (_, [{ buffInfo }]) => store.takeTalents(buffInfo));
  }
  proxy.listen('RefreshBuffR', (_, [{ clientCost }]) => {
    parser.handleClientRewardAndCost(undefined, clientCost);
  });
}
