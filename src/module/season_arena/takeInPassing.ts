import { PopMgr } from '#framework/view/PopMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** What a lost fight brings all the same: the result has other things to say. */
export function takeInPassing(reward: SClientReward_GameDef_S2C | undefined): void {
  const parser = EntityDataParser.Ins;
  const things = parser.getRewardFromSClientReward(reward)?.rewardList.entites ?? [];
  parser.handleClientRewardAndCost(reward, undefined, false);
  for (const thing of things) PopMgr.Ins.addRewardMsg(thing);
}
