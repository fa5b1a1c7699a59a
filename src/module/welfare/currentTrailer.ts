import { ConstLO } from '#config/table/ConstLO';
import { ServerClock } from '#core/utils/time/ServerClock';
import { PlayerModule } from '#module/player/PlayerModule';
import { type Trailer, trailerAt, trailerPlan } from '#rules/activities/trailer';

/** What the player may look forward to now. */
export function currentTrailer(): Trailer {
  const clock = ServerClock.Ins;
  const wall = (time: number) => clock.changeLocalTime(time) + clock.deviceZone;
  const plan = trailerPlan(ConstLO.get('ActivityTrailer')?.constValue);
  return trailerAt(plan, wall(clock.serverTime()), wall(PlayerModule.Ins.playerInfo?.createDt ?? 0));
}
