import { amountsOf } from '#config/column/rewards';
import { TrialBossBossLO, TrialBossTargetLO } from '#config/table/dungeons';
import { Feature } from '#proxy/proto/CommonProto';
import { targetsOf, targetsReached } from '#rules/boss/targets';
import { bossRounds, fieldFights } from '#rules/boss/tries';
import { enemiesOf } from '#rules/fight/index';
import { dailyPastime } from '../pastime';

/** The player uses both fights of each day. */
export default dailyPastime(Feature.TrialBoss, (player) => () => {
  const code = (player.day % 7) + 1;
  const targets = targetsOf(TrialBossTargetLO.store, code);
  for (let fights = 0; fights < fieldFights(); fights++) {
    const { damage } = player.fight(enemiesOf(TrialBossBossLO.get(code)), { rounds: bossRounds() });
    const reached = targetsReached(targets, damage);
    player.wallet.add(amountsOf(targets[reached - 1]?.rewards));
    player.reached.bossStep = Math.max(player.reached.bossStep ?? 0, reached);
  }
});
