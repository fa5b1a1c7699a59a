import { constNumber } from '#config/constants';
import { ChampionLO } from '#config/table/dungeons';
import { Feature } from '#proxy/proto/CommonProto';
import { enemiesOf } from '#rules/fight/index';
import { triesNow } from '#rules/growth/tries';
import { readJson } from '#runtime/readJson';
import { pastime } from '../pastime';

/** The player fights for the next floor until the tries are used up, and opens the chest of each tower. */
export default pastime(Feature.Champion, (player) => {
  const maxTries = constNumber('ChampionMaxCount');
  const period = constNumber('ChampionRecoveryCD') / 60;
  let tries = { count: maxTries, since: 0 };
  let floor = 1;
  player.reached.tower = 0;
  return () => {
    tries = triesNow(tries, maxTries, period, player.minutes);
    for (let row = ChampionLO.get(floor); row && tries.count > 0; row = ChampionLO.get(floor)) {
      const since = tries.count === maxTries ? player.minutes : tries.since;
      tries = { count: tries.count - 1, since };
      if (!player.fight(enemiesOf(row)).isWon) continue;
      player.wallet.add([...readJson(row.passReward), ...readJson(row.achievementReward)]);
      player.reached.tower = floor++;
    }
  };
});
