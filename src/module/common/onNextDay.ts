import { ServerDate } from '#core/utils/time/ServerDate';
import type { Timers } from '#runtime/Timers';

const CHECK_INTERVAL = 1;

/** Calls `listener` once when the server's date changes. The server's push of a new day doesn't reach a locked phone. */
export function onNextDay(timers: Timers, listener: () => void): void {
  const { day } = new ServerDate();
  const check = () => {
    if (new ServerDate().day === day) return;
    timers.stop(check);
    listener();
  };
  timers.every(CHECK_INTERVAL, check);
}
