import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroDermaProxy } from '#proxy/proxy/HeroDermaProxy';
import type { HeroDermaModule } from './HeroDermaModule';

/** Updates the store of skins by the server's messages. */
export function hearHeroDermaServer(skins: HeroDermaModule): void {
  const proxy = HeroDermaProxy.Ins;
  proxy.listen('GetHeroDermaInfoR', (_, [{ dermaList, historyList, handbookList }]) => {
    skins.updateHandBookList(handbookList);
    skins.updateDermaHistoryInfo(historyList);
    skins.updateDermaByList(dermaList, true);
  });
  proxy.listen('HeroDermaActivateR', (_, [{ derma, clientCost }]) => {
    EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost);
    if (derma) skins.updateDermaHistoryInfo([derma]);
    skins.addOrUpdateDerma(derma);
  });
  for (const reply of ['HeroDermaPutOnR', 'HeroDermaPutDownR'] as const) {
    proxy.listen(reply, (_, [{ dermaList, hero }]) => {
      HeroModule.Ins.addHero(hero);
      skins.updateDermaByList(dermaList);
    });
  }
  proxy.listen('HeroDermaHandbookActivateR', (_, [{ handbookList, starPoint }, args]) => {
    skins.heroSkinHandbookActivateCallBack(handbookList, starPoint, args);
  });
}
