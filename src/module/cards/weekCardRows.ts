import type { Triple } from '#config/column/columns';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { ActivityModule } from '#module/activity/ActivityModule';
import { weekCard } from '#rules/activities/cards';

const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;

interface WeekDay {
  readonly day: number;
  readonly rewards: readonly Triple[];
  readonly status: REWARD_STATUS;
  readonly btnLabel: string;
}

/** Returns the days of a card that lasts as long as its activity; none until the records have arrived. */
export function weekDaysOf(code: number): WeekDay[] {
  const part = ActivityModule.Ins.read(code, weekCard);
  const { startDt = 0 } = ActivityModule.Ins.lastInfo(code) ?? {};
  if (!part) return [];
  const { isBuy, targeted } = part.data;
  const today = Math.floor((TimerManager.getServerTime() - startDt) / DAY) + 1;
  const stateOf = (day: number) => {
    if (isBuy && targeted.includes(day)) return [RECEIVED, '已领取'] as const;
    if (day > today) return [UNAVAILABLE, '未开启'] as const;
    return isBuy ? ([AVAILABLE, '领取'] as const) : ([UNAVAILABLE, '未购买'] as const);
  };
  return part.config.days
    .map(({ day, gifts: rewards }) => {
      const [status, btnLabel] = stateOf(day);
      return { day, rewards, status, btnLabel };
    })
    .sort((a, b) => a.status - b.status || a.day - b.day);
}
