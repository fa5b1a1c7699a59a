import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EntityType } from '#proxy/proto/CommonProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { sumUp } from '#rules/growth/costs';
import type { OfflineProgress } from './view/earnings/HangupBattleOfflineRewardView';

/** What the team has won while the player was away, in a form that the device can save. */
export interface AwayWins {
  /** Stage that the team had reached when the player returned. */
  readonly stage: number;
  /** Number of stages passed. */
  readonly passed: number;
  readonly gains: readonly Triple[];
}

/** Adds the server's record of an absence to earlier wins that the player hasn't been told of. */
export function addWins(
  earlier: AwayWins | undefined,
  { clientReward, sectionId }: OfflineProgress['s2c'],
  stage: number,
): AwayWins {
  const gains = amountsOf(EntityDataParser.Ins.getRewardFromSClientReward(clientReward)?.rewardList);
  return {
    stage,
    passed: (earlier?.passed ?? 0) + sectionId,
    gains: sumUp([...(earlier?.gains ?? []), ...gains]),
  };
}

/** Data for the panel that tells the player of the wins. */
export function progressOf({ stage, passed, gains }: AwayWins): OfflineProgress {
  const clientReward = new SClientReward_GameDef_S2C();
  const { money, exp, items } = clientReward;
  for (const [type, code, num] of gains) {
    const list = { [EntityType.EEntityTypeMoney]: money, [EntityType.EEntityTypeExp]: exp }[type] ?? items;
    list.add(Object.assign(new SReward_GameDef_S2C(), { type, code, num }));
  }
  return { s2c: { clientReward, sectionId: passed }, stage };
}
