import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import type { MakeGashapon_Gashapon_C2S } from '#proxy/proto/GashaponProto';
import { GashaponProxy } from '#proxy/proxy/GashaponProxy';
import { drawAgain } from './drawAgain';
import { EGashaEventType, type GashaponModule } from './GashaponModule';

/** Passes the server's messages about draws to the store. */
export function hearGashaponServer(store: GashaponModule): void {
  const proxy = GashaponProxy.Ins;
  const parser = EntityDataParser.Ins;

  proxy.listen('GetUserGashaponInfoR', (_, [{ info }]) => store.updateInfo(info));
  proxy.listen('ReFreeTimesP', (_, [{ info }]) => store.updateInfo(info));
  proxy.listen('GetUserGashaponInfosR', (_, [{ infos }]) => {
    for (const info of infos) store.updateInfo(info);
  });

  proxy.listen('MakeGashaponR', (_, [reply, args]) => {
    if (reply.err) {
      store.dispatchEvent(EGashaEventType.GASHA_RESPONSE_ERR);
      return;
    }
    parser.handleClientRewardAndCost(reply.clientReward, reply.clientCost, false);
    const entityList = EntityDataLoader.Ins.getRewardList(reply.rewardShow);
    for (const loader of entityList.entites) store.checkChipIsChangeHero(loader);
    UIMgr.Ins.open(CommonRewardView, UILayerType.View, { entityList, mulConfig: drawAgain });
    const [c2s, skipEffect] = args as [MakeGashapon_Gashapon_C2S?, boolean?];
    store.temData = { s2c: reply, c2s, skipEffect };
    store.updateInfo(reply.info);
    store.dispatchEvent(EGashaEventType.GASHA_RESPONSE, reply, c2s, skipEffect);
  });

  proxy.listen('GetTimesRewardsR', (_, [{ clientReward, info }]) => {
    parser.handleClientRewardAndCost(clientReward);
    store.updateInfo(info);
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.AchieveDataUpdate);
  });
}
