import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { SummonerDermaProxy } from '#proxy/proxy/SummonerDermaProxy';
import type { SummonerSkinModule } from './SummonerSkinModule';

/** Passes the server's messages about the summoner's skins to their store. */
export function hearSkinServer(skins: SummonerSkinModule): void {
  const proxy = SummonerDermaProxy.Ins;
  proxy.listen('GetSummonerDermaInfoR', (_, [{ historyList, dermaList, handbookList }]) => {
    skins.updateCurSkinList(dermaList, false);
    skins.updateHandBookList(handbookList);
    skins.updateHisTorySummonerSkin(historyList, false);
  });
  proxy.listen('PutOnSummonerDermaR', (_, [reply]) => skins.putOnCallBack(reply));
  proxy.listen('ActivateSummonerDermaR', (_, [{ historyList, dermaList, clientCost }]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost, false);
    skins.updateCurSkinList(dermaList, false);
    skins.updateHisTorySummonerSkin(historyList, true);
  });
  proxy.listen('ActivateSummonerDermaHandbookR', (_, [{ handbookList, starPoint }, args]) => {
    skins.summonerSkinHandbookActivateCallBack(handbookList, starPoint, args);
  });
}
