import { HangUpLO } from '#config/table/hangUp';
import { samples } from '#framework/view/samples';
import { sampleBattle } from '#module/battle/sampleBattle';
import { BattleVo } from '#module/battle/vos/BattleVo';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as views from './views';

const BOSS_STAGE = 30;
/** A stage with a reward to claim. */
const REWARD_STAGE = 10;

/** Rewards of several stages. */
function journeyReward(): SClientReward_GameDef_S2C {
  const reward = new SClientReward_GameDef_S2C();
  for (const { type, code, num } of HangUpLO.get(BOSS_STAGE)?.passRewards?.entites ?? []) {
    const list = { [EntityType.EEntityTypeMoney]: reward.money, [EntityType.EEntityTypeExp]: reward.exp }[
      type
    ];
    const amount = { type, code, num: num * 8 };
    (list ?? reward.items).add(Object.assign(new SReward_GameDef_S2C(), amount));
  }
  return reward;
}

export default samples(views, {
  HangupBattleOfflineRewardView: () => ({ s2c: { clientReward: journeyReward(), sectionId: 8 } }),
  HangupBattleResultView: () => {
    const battleVo = Object.assign(new BattleVo(sampleBattle()), { result: BattleOutcome.EBattleResultWin });
    return { sectionID: BOSS_STAGE, round: 1, uuid: battleVo.uuid, battleVo };
  },
  HangupRewardPreviewView: () => ({ sectionID: REWARD_STAGE }),
});
