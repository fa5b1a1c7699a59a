import { TimerManager } from '#core/utils/time/TimerManager';
import { ActivityModule } from '#module/activity/ActivityModule';
import { harvest } from '#rules/activities/harvest';
import { clock } from '#runtime/Clock';

/** Timers by activity code. */
const timers = new Map<number, number>();

/** Asks the server for new data when the activity's next gift is due. */
export function watchNextGift(code: number): void {
  clock.cancel(timers.get(code));
  const { nextDt = 0 } = ActivityModule.Ins.read(code, harvest)?.data ?? {};
  if (!nextDt) return;
  const seconds = Math.max(1, nextDt - TimerManager.getServerTime() + 1);
  const ask = () => {
    if (ActivityModule.Ins.getInfo(code)) ActivityModule.Ins.askForData(code);
  };
  timers.set(code, clock.after(seconds, ask));
}
