import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { SummonerProxy } from '#proxy/proxy/SummonerProxy';
import type { SummonerModule } from './SummonerModule';
import { SummonerModuleEventType } from './SummonerModuleEventType';

/** Passes the server's messages about the summoner to the store. */
export function hearSummonerServer(summoner: SummonerModule): void {
  const proxy = SummonerProxy.Ins;
  for (const name of ['GetSummonerInfoR', 'ChangeDestinyFormationR'] as const) {
    proxy.listen(name, (_, [{ info }]) => info && summoner.updateSummonerInfo(info));
  }
  for (const name of ['UpGradeSummonerR', 'UpSectionSummonerR', 'ActivateDestinyR'] as const) {
    proxy.listen(name, (_, [{ err, info, clientCost }]) => {
      if (err) return;
      EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost, false);
      if (info) summoner.updateSummonerInfo(info);
    });
  }
  proxy.listen('ActivateDestinyR', (_, [reply, [asked, level]]) => {
    summoner.dispatchEvent(SummonerModuleEventType.ActivateDestinyRResponse, reply, asked, level);
  });
}
