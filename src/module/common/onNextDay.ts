import { ServerDate } from '#core/utils/time/ServerDate';
import { PlayerModule } from '#module/player/PlayerModule';
import { PlayerModuleEventType } from '#module/player/PlayerModuleEventType';
import type { Hearing } from '#runtime/Hearing';

const CHECK_INTERVAL = 1;

/**
 * Calls `listener` when the server's date changes, and when the server announces a new day. The announcement doesn't reach a
 * locked phone. The client's clock can be a second ahead, so a screen that opens just before midnight may see no change.
 */
export function onNextDay(hearing: Hearing, listener: () => void): void {
  const { timers } = hearing;
  const { day } = new ServerDate();
  const check = () => {
    if (new ServerDate().day === day) return;
    timers.stop(check);
    listener();
  };
  timers.every(CHECK_INTERVAL, check);
  hearing.hear(PlayerModule.Ins, PlayerModuleEventType.OnNewDayPush, listener);
}
