import { PopMgr } from '#framework/view/PopMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Adds the reward of a lost fight and shows it in toasts, as the fight's result doesn't list it. */
export function takeInPassing(reward: SClientReward_GameDef_S2C | undefined): void {
  const parser = EntityDataParser.Ins;
  const things = parser.getRewardFromSClientReward(reward)?.rewardList.entites ?? [];
  parser.handleClientRewardAndCost(reward, undefined, false);
  for (const thing of things) PopMgr.Ins.addRewardMsg(thing);
}
