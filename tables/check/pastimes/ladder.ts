import { amountsOf } from '#config/column/rewards';
import { constNumber } from '#config/constants';
import { ChampionLO } from '#config/table/dungeons';
import { QualifyingBattleTimesLO, QualifyingHLevelLO, QualifyingLevelLO } from '#config/table/ladder';
import { Feature } from '#proxy/proto/CommonProto';
import { enemiesOf } from '#rules/fight/index';
import { times } from '#rules/growth/costs';
import { earningSteps } from '#rules/ladder/earnings';
import { afterMatch, placeAt } from '#rules/ladder/levels';
import { ladderStage, STAGE_SPREAD } from '#rules/ladder/strength';
import { pastime } from '../pastime';

/** The tower's guards stand in for opponents. Its first floor is as strong as the stage after this one. */
const FLOOR_TO_STAGE = 10;

/** The player fights all battles of the day, and claims the idle earnings of the league on each call. */
export default pastime(Feature.Qualifying, (player) => {
  const battles = constNumber('QualifyingBattleTimes');
  let place = placeAt(1);
  let highest = 0;
  let day = -1;
  let since = player.minutes;
  const top = QualifyingLevelLO.store.length;
  return () => {
    if (day < 0) since = player.minutes;
    const row = QualifyingLevelLO.get(Math.min(top, place.level));
    const steps = earningSteps(row, (player.minutes - since) * 60);
    if (steps) {
      player.wallet.add(times(amountsOf(row?.hangUpRewards), steps));
      since = player.minutes;
    }
    if (day === player.day) return;
    day = player.day;
    for (let fought = 0; fought < battles; fought++) {
      const luck = 1 + STAGE_SPREAD * (2 * player.random() - 1);
      const floor = Math.min(
        ChampionLO.store.length - 1,
        Math.round(ladderStage(place.level) * luck) - FLOOR_TO_STAGE,
      );
      // The last floor of each tower is harder, so the next one takes its place.
      const foe = ChampionLO.get(floor % 10 ? floor : floor + 1);
      place = afterMatch(place, player.fight(enemiesOf(foe)).isWon);
      const prizes = QualifyingHLevelLO.store
        .getValues()
        .filter(({ key }) => key > highest && key <= place.level);
      for (const { rewards } of prizes) player.wallet.add(amountsOf(rewards));
      highest = Math.max(highest, place.level);
    }
    for (const { rewards } of QualifyingBattleTimesLO.store.getValues())
      player.wallet.add(amountsOf(rewards));
    player.reached.ladder = place.level;
  };
});
