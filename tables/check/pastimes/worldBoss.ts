import { amountsOf } from '#config/column/rewards';
import { ServerBossBossLO, ServerBossTargetLO } from '#config/table/dungeons';
import { Feature } from '#proxy/proto/CommonProto';
import { targetsOf, targetsReached } from '#rules/boss/targets';
import { bossRounds, worldFights } from '#rules/boss/tries';
import { enemiesOf } from '#rules/fight/index';
import { openDays } from '#rules/growth/openDays';
import { dailyPastime } from '../pastime';

/** The player uses both fights of each day of the weekend. Rewards for ranks are left out. */
export default dailyPastime(Feature.ServerBoss, (player) => {
  let week = -1;
  let damage = 0;
  let paid = 0;
  return () => {
    const { day } = player;
    if (!openDays(Feature.ServerBoss).includes((day % 7) + 1)) return;
    if (week !== Math.floor(day / 7)) {
      week = Math.floor(day / 7);
      damage = 0;
      paid = 0;
    }
    const code = (week % ServerBossBossLO.store.length) + 1;
    const targets = targetsOf(ServerBossTargetLO.store, code);
    for (let fights = 0; fights < worldFights(); fights++) {
      damage += player.fight(enemiesOf(ServerBossBossLO.get(code)), { rounds: bossRounds() }).damage;
    }
    const reached = targetsReached(targets, damage);
    for (const target of targets.slice(paid, reached)) player.wallet.add(amountsOf(target.rewards));
    paid = Math.max(paid, reached);
    player.reached.worldStep = paid;
  };
});
