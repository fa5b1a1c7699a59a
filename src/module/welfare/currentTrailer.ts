import { ConstLO } from '#config/table/ConstLO';
import { ServerClock } from '#core/utils/time/ServerClock';
import { PlayerModule } from '#module/player/PlayerModule';
import { type Trailer, trailerAt, trailerPlan } from '#rules/activities/trailer';

/** Returns the festival that is announced now, and the time until it begins. */
export function currentTrailer(): Trailer {
  const clock = ServerClock.Ins;
  const localTime = (time: number) => clock.changeLocalTime(time) + clock.deviceZone;
  const plan = trailerPlan(ConstLO.get('ActivityTrailer')?.constValue);
  return trailerAt(
    plan,
    localTime(clock.serverTime()),
    localTime(PlayerModule.Ins.playerInfo?.createDt ?? 0),
  );
}
