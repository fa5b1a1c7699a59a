import { amountsOf } from '#config/column/rewards';
import { constNumber } from '#config/constants';
import { DailyFortressChapterLO, DailyFortressStageLO } from '#config/table/dungeons';
import { Feature } from '#proxy/proto/CommonProto';
import { enemiesOf } from '#rules/fight/index';
import { readJson } from '#runtime/readJson';
import { dailyPastime } from '../pastime';

/**
 * The player fights new stages of the first dream that is open today, until the second defeat, and sweeps the best one
 * with the other tries.
 */
export default dailyPastime(Feature.DailyFortress, (player) => {
  const tries = constNumber('DailyFortressDailyInitTimes');
  const passed = new Set<number>();
  return () => {
    const weekday = (player.day % 7) + 1;
    const dream = DailyFortressChapterLO.store
      .getValues()
      .find(({ weekNumL }) => weekNumL?.contains(weekday));
    const ladder = [...(dream?.stageL ?? [])].flatMap((code) => DailyFortressStageLO.get(code) ?? []);
    for (let left = tries, defeats = 0; left > 0; left--) {
      const next = ladder.find(({ code }) => !passed.has(code));
      const best = ladder.findLast(({ code }) => passed.has(code));
      if (next && player.best >= next.hangUpSystemId && (!best || defeats < 2)) {
        if (player.fight(enemiesOf(next)).isWon) {
          passed.add(next.code);
          const found = readJson(next.firstReward).map(([[type, code, num]]) => [type, code, num] as const);
          player.wallet.add(found);
        } else defeats++;
      } else if (best) player.wallet.add(amountsOf(best.commonReward));
    }
    player.reached.dreams = Math.max(
      player.reached.dreams ?? 0,
      ladder.filter(({ code }) => passed.has(code)).length,
    );
  };
});
