import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CanyonProxy } from '#proxy/proxy/CanyonProxy';
import type { CanyonModule } from './CanyonModule';

/** Brings what the server tells of the canyon to its store. */
export function hearCanyonServer(store: CanyonModule): void {
  const proxy = CanyonProxy.Ins;
  const take = EntityDataParser.Ins;
  proxy.listen('GetCanyonInfoR', (_, [{ stageInfo, heroList, buffInfo }]) => {
    store.takeHeroes(heroList);
    store.takeTalents(buffInfo);
    store.takeStage(stageInfo);
  });

  for (const news of ['StartRoundR', 'ChallengeR', 'CanyonStageInfoP'] as const) {
    proxy.listen(news, (_, [{ stageInfo }]) => store.takeStage(stageInfo));
  }
  for (const news of ['SweepR', 'GetStageRewardR'] as const) {
    proxy.listen(news, (_, [{ stageInfo, clientReward }]) => {
      take.handleClientRewardAndCost(clientReward);
      store.takeStage(stageInfo);
    });
  }
  proxy.listen('BuyChallengeNumR', (_, [{ stageInfo, clientCost }]) => {
    take.handleClientRewardAndCost(undefined, clientCost);
    store.takeStage(stageInfo);
  });

  for (const news of ['PutHeroOnR', 'PutHeroDownR', 'ChangeFormationR', 'CanyonHeroListP'] as const) {
    proxy.listen(news, (_, [{ heroList }]) => store.takeHeroes(heroList));
  }

  for (const news of ['ChooseBuffR', 'RefreshBuffR', 'CanyonBuffInfoP'] as const) {
    proxy.listen(news, (_, [{ buffInfo }]) => store.takeTalents(buffInfo));
  }
  proxy.listen('RefreshBuffR', (_, [{ clientCost }]) => {
    take.handleClientRewardAndCost(undefined, clientCost);
  });
}
