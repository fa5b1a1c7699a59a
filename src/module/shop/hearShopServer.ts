import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { Feature } from '#proxy/proto/CommonProto';
import { ShopType, type SShopInfo_Shop_S2C } from '#proxy/proto/ShopProto';
import { ShopProxy } from '#proxy/proxy/ShopProxy';
import type { ShopModule } from './ShopModule';

/** Type of a reply's shop. A late reply comes without its request's arguments, but `info` contains the type, too. */
function shopOf(args: readonly unknown[], info: SShopInfo_Shop_S2C | undefined): number {
  return (args[0] as { type?: number } | undefined)?.type ?? info?.type ?? 0;
}

/** Passes the server's messages about shops to their store. */
export function hearShopServer(shops: ShopModule): void {
  const proxy = ShopProxy.Ins;
  const parser = EntityDataParser.Ins;

  // These replies contain a shop's new state and nothing else.
  for (const reply of ['GetShopInfoR', 'SetAutoBuyGoodsR', 'SetAutoSwitchR', 'RefreshGoodsByADR'] as const) {
    proxy.listen(reply, (_, [{ shopInfo: info }, args]) => {
      shops.updateShopInfo({ info, type: shopOf(args, info) });
    });
  }

  proxy.listen('BuyGoodsR', (_, [{ shopInfo: info, clientReward, clientCost }, args]) => {
    const type = shopOf(args, info);
    const specialLayer = type === ShopType.ShopTypeNihility ? UILayerType.Tooltip : UILayerType.View;
    parser.handleClientRewardAndCost(clientReward, clientCost, true, true, { specialLayer });
    shops.updateShopInfo({ info, type });
  });

  proxy.listen('RefreshGoodsR', (_, [{ shopInfo: info, clientCost }, args]) => {
    shops.updateShopInfo({ info, type: shopOf(args, info) });
    parser.handleClientRewardAndCost(undefined, clientCost);
  });

  proxy.listen('BuyGoodsBatchR', (_, [{ shopInfo: info, clientReward, clientCost }, args]) => {
    shops.updateShopInfo({ info, type: shopOf(args, info) });
    parser.handleClientRewardAndCost(clientReward, clientCost);
  });

  proxy.listen('ShopRefreshP', (_, [{ type }]) => {
    const isOpen = UnlockMgr.Ins.checkPass(Feature.ShopMystical).allow;
    if (isOpen && type === ShopType.ShopTypeHeroChallenge) shops.getShopInfo(type);
  });
}
