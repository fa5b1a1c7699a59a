import { TimerManager } from '#core/utils/time/TimerManager';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { runningGifts, timedGifts } from '#rules/activities/timedGifts';

/** Returns the timed gifts that the player can buy now, in the order in which they were offered. */
export function soldGifts(act: ScreenAct) {
  const part = act.read(timedGifts);
  if (!part) return undefined;
  return runningGifts(part.data, TimerManager.getServerTime()).flatMap(({ code: id, end: endDt }) => {
    const row = part.config.find(({ code }) => code === id);
    if (!row) return [];
    const { goods, gifts: rewards, picture, label, worth } = row;
    return [{ id, endDt, goods, rewards, picture, label, worth }];
  });
}

export type TimedGift = NonNullable<ReturnType<typeof soldGifts>>[number];
