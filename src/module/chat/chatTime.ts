import { DAY, ServerDate, twoDigits } from '#core/utils/time/ServerDate';
import { i18n } from '#runtime/i18n';

const dayNames = ['今天', '昨天', '前天'];

/** Day and time of a message in the server's time zone: "昨天 9:05". */
export function timeLabel(sendDt: number): string {
  const then = ServerDate.of(sendDt);
  const midnight = new ServerDate().at([0]);
  const daysAgo = Math.max(0, Math.ceil((midnight - then.time) / DAY));
  if (daysAgo >= dayNames.length) return i18n('3天前');
  return `${i18n(dayNames[daysAgo])} ${then.hour}:${twoDigits(then.minute)}`;
}
