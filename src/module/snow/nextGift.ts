import { TimerManager } from '#core/utils/time/TimerManager';
import { ActivityModule } from '#module/activity/ActivityModule';
import { harvest } from '#rules/activities/harvest';
import { clock } from '#runtime/Clock';

/** Timers by the activities' codes. */
const waiting = new Map<number, number>();

/** What grows by itself shows when it is there: the server is asked again then. */
export function watchNextGift(code: number): void {
  clock.cancel(waiting.get(code));
  const { nextDt = 0 } = ActivityModule.Ins.read(code, harvest)?.data ?? {};
  if (!nextDt) return;
  const seconds = Math.max(1, nextDt - TimerManager.getServerTime() + 1);
  const ask = () => {
    if (ActivityModule.Ins.getInfo(code)) ActivityModule.Ins.askForData(code);
  };
  waiting.set(code, clock.after(seconds * 1000, ask));
}
