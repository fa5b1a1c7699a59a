import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { enemiesOf } from '#rules/fight/index';
import { DAY } from '#server/game/days';
import { Guest } from '../Guest';
import { pastime } from '../pastime';

/** A Monday's midnight in the servers' zone, and the weeks until everything has returned. */
const [MONDAY, WEEKS] = [Date.UTC(2026, 0, 4, 16) / 1000, 12];
/** Earnings bring so many tries of each board on a day. */
const TRIES = 30;
/** What a day of somebody who does all his errands comes to. */
const daily = [
  [TaskDeed.FinishBranchTask, 7],
  [TaskDeed.CrystalTowerOpenTowerBox, 30],
  [TaskDeed.CrystalTowerGrade, 75],
  [TaskDeed.ShopBuyTimes, 3],
  [TaskDeed.ArenaChallengeTimes, 5],
  [TaskDeed.ChampionTimes, 3],
  [TaskDeed.TrialBossTimes, 2],
] as const;

/** Once a day he takes what is free, trades his stars, and plays the week's boards. He begins in any week. */
export default pastime(Feature.WonderfulActivity, (player) => {
  const born = MONDAY + 7 * DAY * Math.floor(player.random() * WEEKS);
  const guest = new Guest(player.wallet, player.random, born);
  const { errands } = player.habits;
  let day = -1;
  return () => {
    if (day === player.day) return;
    day = player.day;
    const done = Object.fromEntries(
      daily.map(([deed, num]) => [deed, Math.floor(num * errands * (day + 1))]),
    );
    guest.come(born + player.minutes * 60, player.best, {
      ...done,
      [TaskDeed.HighGashaponTimes]: player.calls.all,
      [TaskDeed.HangUpSystemSection]: player.best,
    });
    guest.enjoy(TRIES * errands);
    for (const code of [ActivityType.ExtremeBattle, ActivityType.LanternExtremeBattle]) {
      guest.climb(code, (creeps) => player.fight(enemiesOf({ creeps: creeps as never })).isWon);
    }
  };
});
