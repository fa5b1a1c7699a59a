import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { enemiesOf } from '#rules/fight/index';
import { DAY } from '#server/game/days';
import { Guest } from '../Guest';
import { dailyPastime } from '../pastime';

/** A Monday's midnight in the servers' time zone, and the weeks after which the activities repeat. */
const [FIRST_MONDAY, CYCLE_WEEKS] = [Date.UTC(2026, 0, 4, 16) / 1000, 12];
/** Attempts at each board that a day's earnings bring. */
const DAILY_TRIES = 30;
/** What a player who does all daily tasks adds to the totals each day. */
const dailyDeeds = [
  [TaskDeed.FinishBranchTask, 7],
  [TaskDeed.CrystalTowerOpenTowerBox, 30],
  [TaskDeed.CrystalTowerGrade, 75],
  [TaskDeed.ShopBuyTimes, 3],
  [TaskDeed.ArenaChallengeTimes, 5],
  [TaskDeed.ChampionTimes, 3],
  [TaskDeed.TrialBossTimes, 2],
] as const;

/** Once a day the player claims free rewards, trades stars and plays the boards, beginning in a random week. */
export default dailyPastime(Feature.WonderfulActivity, (player) => {
  const born = FIRST_MONDAY + 7 * DAY * Math.floor(player.random() * CYCLE_WEEKS);
  const guest = new Guest(player.wallet, player.random, born);
  const { errands } = player.habits;
  return () => {
    const done = Object.fromEntries(
      dailyDeeds.map(([deed, num]) => [deed, Math.floor(num * errands * (player.day + 1))]),
    );
    guest.come(born + player.minutes * 60, player.best, {
      ...done,
      [TaskDeed.HighGashaponTimes]: player.calls.all,
      [TaskDeed.HangUpSystemSection]: player.best,
    });
    guest.enjoy(DAILY_TRIES * errands);
    for (const code of [ActivityType.ExtremeBattle, ActivityType.LanternExtremeBattle]) {
      guest.climb(code, (creeps) => player.fight(enemiesOf({ creeps: creeps as never })).isWon);
    }
  };
});
