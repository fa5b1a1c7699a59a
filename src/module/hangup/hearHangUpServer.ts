import { HangUpLO, HangUpTurretLO } from '#config/table/hangUp';
import { MsgUtils } from '#framework/view/PopMgr';
import { EntityDataParser, type RewardOptions } from '#module/common/entites/EntityDataParser';
import type { UseTurret_HangUpSystem_C2S } from '#proxy/proto/HangUpSystemProto';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import { i18n } from '#runtime/i18n';
import type { HangUpModule } from './HangUpModule';
import { HangUpModuleEventType } from './HangUpModuleEventType';

const MINUTE = 60;

/** Passes the server's messages about the adventure to its store. */
export function hearHangUpServer(store: HangUpModule): void {
  const proxy = HangUpSystemProxy.Ins;
  const parser = EntityDataParser.Ins;

  proxy.listen('GetHangUpSystemInfoR', (_, [{ hangUpInfo, challengeInfo }]) => {
    store.updateInfo(hangUpInfo);
    store.updateChallengeInfo(challengeInfo);
    store.dispatchEvent(HangUpModuleEventType.Inited);
  });
  proxy.listen('GetHangUpInfoR', (_, [{ hangUpInfo }]) => store.updateInfo(hangUpInfo));
  proxy.listen('PushHangUpInfoP', (_, [{ info }]) => store.updateInfo(info));
  proxy.listen('GetHangUpRewardsR', (_, [{ hangUpInfo, clientReward }]) => {
    store.updateInfo(hangUpInfo);
    parser.handleClientRewardAndCost(clientReward);
  });
  proxy.listen('GetADHangUpRewardsR', (_, [{ hangUpInfo, clientReward }]) => {
    parser.handleClientRewardAndCost(clientReward);
    store.updateInfo(hangUpInfo);
  });
  proxy.listen('DealOfflineHangUpR', (_, [reply]) => store.dealOfflineReward(reply));

  proxy.listen('ChallengeR', (_, [{ challengeInfo }]) => store.updateChallengeInfo(challengeInfo));
  proxy.listen('DealBattleResultR', (_, [{ challengeInfo, clientReward }]) => {
    store.updateChallengeInfo(challengeInfo);
    // Not shown here: the counter shows the coins after their animation.
    parser.handleClientRewardAndCost(clientReward, undefined, false);
    store.coins.pay(clientReward);
  });
  proxy.listen('GetAchievementRewardsR', (_, [{ challengeInfo, clientReward }]) => {
    store.updateChallengeInfo(challengeInfo);
    parser.handleClientRewardAndCost(clientReward, undefined, true, true, nextRewardPreview(store));
  });

  proxy.listen('UseTurretR', (_, [{ turret, clientCost }, args]) => {
    parser.handleClientRewardAndCost(undefined, clientCost);
    store.updateTurretInfo(turret);
    const used = args[0] as UseTurret_HangUpSystem_C2S | undefined;
    const torch = HangUpTurretLO.get(used?.code ?? 0);
    if (!torch) return;
    const minutes = Math.floor(torch.duration / MINUTE);
    MsgUtils.addMidMsg(i18n('${0}生效时间增加${1}分钟', torch.name, minutes));
  });
  proxy.listen('RequestStartTurretR', (_, [torch]) => store.updateTurretInfo(torch));
}

/** Adds a preview of a later section's reward to the reward screen. */
function nextRewardPreview(store: HangUpModule): RewardOptions {
  const later = HangUpLO.get(store.getNextRewardSectionID())?.rewardsShow ?? 0;
  const entityListShow = HangUpLO.get(later)?.rewards;
  if (!entityListShow) return {};
  return { rewardTip: i18n('通关第${0}关卡时，可领取以下奖励', later), entityListShow };
}
