import { amountsOf } from '#config/column/rewards';
import { HangUpLO } from '#config/table/hangUp';
import { samples } from '#framework/view/samples';
import { sampleBattle } from '#module/battle/sampleBattle';
import { BattleVo } from '#module/battle/vos/BattleVo';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { times } from '#rules/growth/costs';
import { progressOf } from './awayWins';
import * as views from './views';

const BOSS_STAGE = 30;
/** A stage with a reward to claim. */
const REWARD_STAGE = 10;

export default samples(views, {
  HangupBattleOfflineRewardView: () => {
    const gains = times(amountsOf(HangUpLO.get(BOSS_STAGE)?.passRewards), 8);
    return progressOf({ stage: BOSS_STAGE, passed: 8, gains });
  },
  HangupBattleResultView: () => {
    const battleVo = Object.assign(new BattleVo(sampleBattle()), { result: BattleOutcome.EBattleResultWin });
    return { sectionID: BOSS_STAGE, round: 1, uuid: battleVo.uuid, battleVo };
  },
  HangupRewardPreviewView: () => ({ sectionID: REWARD_STAGE }),
});
