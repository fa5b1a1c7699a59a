import { DAY, ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type EntranceOpenInfo, TipColor } from '#module/entrance/EntranceConfigInterface';
import { isCanyonDay } from '#rules/canyon/waves';
import { i18n } from '#runtime/i18n';

export const isCanyonOpen = (): boolean => isCanyonDay(new ServerDate().weekday);

/** Seconds until the round ends, or until the next one begins. */
export function canyonTimeLeft(): number {
  const { weekday } = new ServerDate();
  const isOpen = isCanyonDay(weekday);
  let days = 0;
  while (days < 6 && isCanyonDay(((weekday + days) % 7) + 1) === isOpen) days++;
  return TimerManager.untilMidnight() + DAY * days;
}

/** What the mode's entrance shows. */
export function canyonNews(wave: number): Partial<EntranceOpenInfo> {
  const days = { tip2: i18n('周一~周六开启'), tip2Color: TipColor.Blue };
  if (isCanyonOpen()) return { ...days, tip1: i18n('当前第${0}波', wave), tip1Color: TipColor.YellowTip1 };
  return {
    ...days,
    isOpen: false,
    isForceOpen: true,
    tip1Color: TipColor.Gray,
    nextStageDtPR: i18n('距离开启还剩：'),
    nextStageDt: TimerManager.untilMidnight(),
  };
}
