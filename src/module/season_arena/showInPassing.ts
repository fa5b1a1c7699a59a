import { PopMgr } from '#framework/view/PopMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Shows the reward of a lost fight in toasts, as the fight's result doesn't list it. */
export function showInPassing(reward: SClientReward_GameDef_S2C | undefined): void {
  const things = EntityDataParser.Ins.getRewardFromSClientReward(reward)?.rewardList.entites ?? [];
  for (const thing of things) PopMgr.Ins.addRewardMsg(thing);
}
